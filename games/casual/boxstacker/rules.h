#pragma once
#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Casual::BoxStacker {

constexpr engine::Vec2 boxSize{1.7f, 1.2f};
constexpr float viewWidth = 7.6f;
constexpr float baseWidth = 3.4f, baseTop = boxSize.y / 2, floorHeight = -2.2f;

/// Slides from side to side over the stack. Camera and scanner keep their distance to it.
struct BoxSpawner {
    static constexpr float speed = 5, headroom = 4, maxWidth = (viewWidth - boxSize.x) / 2;
    static constexpr float scannerBelow = 2;

    engine::Vec2 position{-maxWidth, headroom};
    bool movingRight = true;
    bool scanning = false;
    float wait = 0;  ///< seconds until it has the next box

    bool waiting() const { return wait > 0; }
    bool drop();  ///< false while it has no box
    void travel(float seconds, engine::Random& random);
    void ScrollCamera(float seconds, float high);
    /// Ends the search at the top of the stack or near the base, and says what `high` is then.
    float scan(float top, float high);
};

/// Boxes that had landed give their points back, unless there are not that many.
constexpr int scoreWithout(int score, int fallen) { return score >= fallen ? score - fallen : score; }

}  // namespace Tovani::Game::Casual::BoxStacker
