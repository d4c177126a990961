/*
 * Draws a result's stars, as a still row or landing one after the other. LandingStars adds up its
 * age in `update`, which also plays the sounds, and `draw` works out how each star looks from that
 * age alone.
 */
#include "platform/gameframework/panels/stars.h"

#include "engine/core/time.h"
#include "engine/scene/ease.h"
#include "engine/sound/sound.h"
#include "platform/look/palette.h"

namespace Tovani::Game {

using namespace engine;

void drawStars(Painter& p, Vec2 centre, float size, int stars, Color missing) {
    for (int i = 0; i < 3; ++i) {
        const bool middle = i == 1;
        const Vec2 at = centre + Vec2{static_cast<float>(i - 1) * size * 1.12f, middle ? size * 0.06f : 0};
        p.picture("ui/star", at, size * (middle ? 1.16f : 1), i < stars ? look::sun : missing);
    }
}

void LandingStars::update() {
    age += Time::delta;
    // A loop, so that a long frame which passes several times still plays each sound. `times` must
    // rise, and `stars` be at most 3, the array's length.
    for (; landed < stars && age >= times[landed]; ++landed) sounds().play("star", {.variant = landed + 1});
}

void LandingStars::draw(Painter& p) {
    for (int i = 0; i < 3; ++i) {
        const bool middle = i == 1;
        const float size = middle ? 236 : 184;
        const Vec2 at{static_cast<float>(i - 1) * 226, middle ? 22.0f : 0};
        const float tilt = static_cast<float>(1 - i) * 10;
        p.picture("ui/star", at, size, mix(look::sand, look::ink2, 0.12f), tilt);
        const float since = age - times[i];
        if (i >= stars || since < 0) continue;
        // Shrinks into place within 0.26 s from 1.9 times its size: an outer star of 184 starts at
        // about 350.
        const float grown = mix(1.9f, 1.0f, ease::outBack(clamp01(since / 0.26f)));
        p.glow(at, {size * 0.8f, size * 0.8f}, look::sunLight.alpha(0.5f * clamp01(since / 0.1f)));
        p.push({0, -size * 0.05f});
        p.picture("ui/star", at, size * grown, look::sunLip.alpha(clamp01(since / 0.08f)), tilt);
        p.pop();
        p.picture("ui/star", at, size * grown, look::sun.alpha(clamp01(since / 0.08f)), tilt);
    }
}

}  // namespace Tovani::Game
