#pragma once

#include "engine/scene/behaviour.h"
#include "games/eliminate/tbp/rules.h"

namespace Tovani::Game::Eliminate::TBP {

/// The finger on the board: tap to turn, drag to move, pull down to hurry, flick down to drop.
class Hand : public engine::Behaviour {
public:
    Hand(MainManager& manager, float column) : manager(manager), column(column) {}

    void onPress(const engine::Touch& touch) override;
    void onDrag(const engine::Touch& touch) override;
    void onRelease(const engine::Touch& touch) override;
    void onCancel(const engine::Touch& touch) override;
    void onKey(int key, bool down) override;

private:
    void letGo();

    MainManager& manager;
    const float column;   ///< width of one, in units of the screen
    engine::Vec2 from;    ///< the point of the finger's way that the brick has reached
    float downwards = 0;  ///< units a second, smoothed
    bool moved = false, fast = false;
};

}  // namespace Tovani::Game::Eliminate::TBP
