/*
 * Draws a looping wait animation straight from the clock and keeps no state between frames, so the
 * caller just passes a growing time.
 */
#include "platform/look/waiting.h"

#include "platform/look/palette.h"

namespace look {

using engine::Vec2;

constexpr float hopHeight = 74, hopLasts = 0.42f, hopApart = 0.12f, hopEvery = 0.9f;

void drawHoppingFruits(engine::Painter& p, Vec2 middle, float clock) {
    static const engine::Picture fruits[] = {"berry-strawberry", "berry-lemon", "berry-blueberry"};
    for (int i = 0; i < 3; ++i) {
        // Adding hopEvery keeps the argument positive for the later fruits: at clock 0 fruit 2
        // gets 0.9 - 0.24 = 0.66, and 0.66 / 0.42 = 1.57 is past 1, so it rests.
        float t = std::fmod(clock + hopEvery - static_cast<float>(i) * hopApart, hopEvery) / hopLasts;
        float up = t < 1 ? 4 * t * (1 - t) : 0;
        float flat = t < 1 ? -0.05f * up : 0.12f * std::max(0.0f, 1 - (t - 1) * 5);  // long in flight, flat as it lands
        Vec2 foot = middle + Vec2{static_cast<float>(i - 1) * 170, -52};
        p.ellipse(foot, {44 - 14 * up, 9 - 3 * up}, night.alpha(0.4f - 0.15f * up));
        p.push(foot + Vec2{0, up * hopHeight}, 0, {1 + flat, 1 - flat});
        p.picture(fruits[i], Vec2{0, 52}, 108);
        p.pop();
    }
}

}  // namespace look
