/*
 * Holds each colour of a list as the target for a while and eases the shown colour towards it a
 * little every step.
 */
#pragma once
#include <vector>

#include "engine/core/color.h"
#include "engine/core/math.h"

namespace Tovani::Game::Casual::RoundBall {

/// A colour that drifts from one of a list to the next.
struct AnimateColors {
    std::vector<engine::Color> colorList;
    size_t colorIndex = 0;
    float changeTime = 1, changeTimeCount = 0, changeSpeed = 1;
    bool isPaused = false, isLooping = true;
    // Reads the two members declared above it, so it must stay below them, and the list needs at
    // least one colour.
    engine::Color color = colorList[colorIndex];

    void advance(float seconds) {
        if (isPaused) {
            color = colorList[colorIndex];
            return;
        }
        if (changeTimeCount < changeTime) {
            changeTimeCount += seconds;
        } else if (changeTime > 0) {
            changeTimeCount = 0;
            if (isLooping || colorIndex + 1 < colorList.size()) colorIndex = (colorIndex + 1) % colorList.size();
        }
        // Covers a share of what is left, so the change is fast at first and then slows. The clamp
        // keeps a long step from overshooting.
        color = engine::mix(color, colorList[colorIndex], engine::clamp01(changeSpeed * seconds));
    }
};

}  // namespace Tovani::Game::Casual::RoundBall
