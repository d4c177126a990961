/*
 * Draws a splash from its age in seconds alone, three flattened rings and twelve drops, so the
 * caller keeps the time.
 */
#include "platform/home/over_the_bay.h"

#include "platform/look/scenery.h"

namespace Tovani {

void drawSplash(engine::Painter& p, engine::Vec2 at, float reach, float age) {
    p.push(at, 0, {1, 0.3f});
    for (const float delay : {0.0f, 0.2f, 0.4f})
        if (const float t = age - delay; t > 0 && t < 1)
            p.ring({}, reach * (0.3f + engine::ease::outQuad(t)), 16, look::white.alpha(0.8f * (1 - t)));
    p.pop();
    const float t = age / 0.7f;
    for (int i = 0; i < 12 && t < 1; ++i) {
        // Drops spread from side -1 to 1. The factor 4t(1 - t) peaks at t = 0.5, which is 0.35
        // seconds, and is 0 again at 0.7.
        const float side = static_cast<float>(i) / 5.5f - 1, high = reach * (0.5f + look::scatter(i, 0.7f));
        p.circle(at + engine::Vec2{side * reach * (0.3f + 0.7f * t), high * 4 * t * (1 - t)},
                 (9 + look::scatter(i, 9.0f, 1)) * (1 - t * t), look::white.alpha(0.9f));
    }
}

}  // namespace Tovani
