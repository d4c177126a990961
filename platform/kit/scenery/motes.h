#pragma once
#include "engine/core/time.h"
#include "platform/look/scenery.h"

/// Small things strewn over a box, afloat in its air or water.
namespace Tovani::Game {

/// Where the `index`th firefly is, never farther than `reach` from its own place.
inline engine::Vec2 hovering(int index, engine::Rect box, float reach) {
    return look::scatter(index, box) + engine::Vec2{look::sway(0.5f, index), look::sway(0.7f, index + 4)} * reach;
}

/// Where the `index`th bubble or leaf is when all have `risen` so far (or fallen, below 0). It swings sideways, and
/// what leaves the box comes back in at the other end.
inline engine::Vec2 drifting(int index, engine::Rect box, float risen, float swing) {
    return {box.x + look::scatter(index, box.w) + swing * look::sway(1.1f, index),
            box.y + look::wrapped(look::scatter(index, box.h, 1) + risen, box.h)};
}

struct Bubbles {
    int count;
    float radius;  ///< of the largest
    float speed;
    engine::Color color;
};
inline void drawBubbles(engine::Painter& p, engine::Rect water, const Bubbles& bubbles) {
    const auto risen = static_cast<float>(engine::Time::now * bubbles.speed);
    for (int i = 0; i < bubbles.count; ++i)
        p.ring(drifting(i, water, risen, 0.6f * bubbles.radius), bubbles.radius * (0.4f + look::scatter(i, 0.6f, 2)),
               bubbles.radius / 5, bubbles.color);
}

}  // namespace Tovani::Game
