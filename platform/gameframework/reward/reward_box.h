#pragma once
#include "engine/scene/behaviour.h"
#include "platform/catalogue/game_spec.h"
#include "platform/gameframework/record/earned.h"
#include "platform/look/pieces.h"

namespace Tovani::Game {

struct Reward {
    Earned earned;
    const GameSpec* wallet;  ///< the game's that has earned it; null: several have
};

/// The chest with what a run earned. It stands in the object tagged "GameoverContent", which should lie under the
/// result's panel in the tree, so that the light shines from behind it; without one it takes the whole screen.
class GameoverRewardController : public engine::Behaviour {
public:
    static GameoverRewardController* Get();  ///< none where the scene shows no interface

    /// Opens the chest, once. What is in it is only taken when the player sees the lid open: who has gone on before
    /// gets it later. Its water is credited to the account's day.
    void OnOpen(Form form, std::function<Reward()> take);
    bool isOpen() const { return isOpeningBox; }
    static bool isInFront();       ///< one is open on a screen of its own
    static void tellMissing();     ///< says in the chest's place that a reward comes later
    static void tellWhyNothing();  ///< says there that low vitality has left nothing of it
    void OnClose();
    bool onBack() override;

private:
    struct Gain {
        const char* picture;
        std::string text;
    };
    void buildChest(engine::Object& place, float below);  ///< with so much room left at its foot
    engine::Routine open(float closedFor, std::function<Reward()> take, std::string tips);
    void openChest(const Earned& earned, std::string tips);
    void addGain(int index, const Gain& gain);

    bool isOpeningBox = false;
    bool alone = false;  ///< on a screen of its own, with a button to close it
    float gainScale = 1;
    engine::Ref<engine::Object> stand, chest;
};

}  // namespace Tovani::Game
