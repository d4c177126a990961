#pragma once
#include "platform/gameframework/record/game_over.h"
#include "platform/look/pieces.h"

namespace Tovani::Game {

/// The chest with what a run earned. It stands in the object tagged "GameoverContent", which should lie under the
/// result's panel in the tree, so that the light shines from behind it; without one it takes the whole screen.
class GameoverRewardController : public engine::Behaviour {
public:
    static GameoverRewardController* Get();  ///< none where the scene shows no interface

    /// Opens the chest with the server's answer to a game over, and credits the water to the account's day. Once.
    void OnOpen(const GameOver& gameOver);
    bool isOpen() const { return isOpeningBox; }
    static bool isInFront();    ///< one is open on a screen of its own
    static void tellMissing();  ///< says in the chest's place that a reward comes later
    void OnClose();
    bool onBack() override;

private:
    struct Gain {
        const char* picture;
        std::string text;
    };
    void buildChest(engine::Object& place, float below);  ///< with so much room left at its foot
    void openChest(std::vector<Gain> gains, std::string tips);
    void addGain(int index, const Gain& gain);

    bool isOpeningBox = false;
    bool alone = false;  ///< on a screen of its own, with a button to close it
    float gainScale = 1;
    engine::Ref<engine::Object> stand, chest;
};

}  // namespace Tovani::Game
