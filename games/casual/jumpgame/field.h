#pragma once
#include "games/casual/jumpgame/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Casual::JumpGame {

/// The face and the row of ice cubes and stoves that slides through the kitchen.
class Field : public GameScene {
public:
    Bouncing& run() { return *game; }
    /// The face is on its way to a block that its look doesn't match.
    bool mustSwap();

    void startRun() override;
    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    std::optional<Bouncing> game;
    engine::Ref<look::Bursts> bursts;
    look::Trail trail{0.3f};
    look::Stamp landed, lost;
    bool swapped = false;  ///< in this run
    float travelled = 0, heat = 0;
    bool AudioEnabled = true;  ///< of bounce and fall: another game's switch, which this one only reads

    engine::Vec2 middleOfFace() const;
    bool waitsForSwap();
    void swap();
    void PlayerBounce();
    void GameOver(Bouncing::Event why);
    void drawFace(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Casual::JumpGame
