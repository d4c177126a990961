#pragma once
#include "games/brain/rtb/pantry.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Brain::RTB {

/// A cheese to try the swipe on, on the start panel: it rolls slowly, wants straight swipes, and never leaves its
/// tiles.
class PlayerMovement : public engine::Behaviour {
public:
    const Block& block() const { return now; }

    void onRelease(const engine::Touch& touch) override;
    void draw(engine::Painter& p) override;

private:
    bool isMoving() const { return rolled.since() < rollTime; }
    void drawCheese(engine::Painter& p) const;

    static constexpr float rollTime = 0.5f;
    static constexpr int columns = 9, rows = 3;
    Block now{{3, 0}}, before = now;
    Roll way = Roll::Right;
    engine::Quat turned = upright();  // at the start of the last roll
    look::Stamp rolled;
};

}  // namespace Tovani::Game::Brain::RTB
