#pragma once
#include "games/brain/rtb/floor.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::RTB {

/// The bar of cheese: hears swipes and arrow keys, and acts out what the rules make of them.
class Player : public engine::Behaviour {
public:
    static constexpr float endPause = 1.6f;  ///< seconds on an end tile before it lowers the cheese
    Player(Shell& shell, const Level& level, Floor& floor);
    std::function<void(Fate)> onLanded;  ///< after every roll and what its tiles did

    const Block& block() const { return now; }
    bool readyTurn = true;

    void awake() override;
    void update() override;
    void drawMeshes(engine::Renderer& renderer) override;

private:
    std::optional<Roll> Swipe();
    engine::Routine roll(Roll way);
    engine::Routine act(Turn::Effect effect, bool last);
    engine::Routine Respawn(Roll way);
    /// Upright, to that place and length.
    engine::Routine glide(engine::Vec3 to, float length, float time);

    Shell& shell;
    const Level& level;
    Floor& floor;
    Block now;
    engine::Mesh cheese;
    engine::Material rind;
    std::optional<engine::Vec2> downPos;
    std::optional<Roll> waiting;  // a swipe made while the block was still rolling
    bool rolling = false, dying = false;
};

}  // namespace Tovani::Game::Brain::RTB
