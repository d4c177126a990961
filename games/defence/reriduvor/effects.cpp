/*
 * Moves scene objects about for a shake, and draws text in a blend of colours. The shaker works on
 * a copy of a preset, so its decay leaves the list as it was.
 */
#include "games/defence/reriduvor/effects.h"

#include "engine/core/random.h"

namespace Tovani::Game::ReridUvor {

using namespace engine;

// Putting the old object back must come before the new origin is read; otherwise a shake begun
// during another would take a displaced spot for home. `index` must lie within `ShakesPresents`.
void ReridShaker::Do(int index) {
    if (shake.ShakeObject) shake.ShakeObject->at(originPosition).turned(0);
    shake = ShakesPresents[index];
    if (!shake.ShakeObject) shake.ShakeObject = ShakeObject;
    originPosition = shake.ShakeObject->position().xy();
    begun.mark();
}

void ReridShaker::update() {
    if (!shake.ShakeObject || begun.since() < shake.Delay) return;
    const float strength = shake.ShakeIntensity;
    const Vec2 off = Vec2{strength * dice().range(0.0f, 1.0f), 0}.rotated(dice().range(0.0f, 360.0f));
    shake.ShakeObject->at(originPosition + off);
    if (shake.useRotation) shake.ShakeObject->turned(dice().range(-1.0f, 1.0f) * strength * shake.ShakeAmount);
    // Taken off per call, not per second: 9 at 0.9 lasts ten frames. At 0 the object is still set
    // to its origin each frame.
    shake.ShakeIntensity = std::max(0.0f, strength - shake.ShakeDecay);
}

void ReridTextGradient::draw(Painter& p, std::string_view text, TextStyle style) const {
    constexpr int bands = 6;
    const bool vertical = GradientType == Vertical;
    const auto colorOf = [&](int band) {
        const float share = clamp01(1.0f * band / bands - Offset);
        return vertical ? mix(EndColor, StartColor, share) : mix(StartColor, EndColor, share);
    };
    const float width = measureText(text, style).x, height = style.size;
    style.color = colorOf(0);
    p.text(text, {}, style);
    // Outline and lift belong to the first, full text; repeated, they would cover the bands below.
    style.outline = style.lift = 0;
    for (int band = 1; band <= bands; ++band) {
        // The bands start a seventh apart but are a sixth wide, so they overlap, and the last runs
        // on past the edge.
        const float from = band / (bands + 1.0f) - 0.5f, span = band < bands ? 1.0f / bands : 1;
        style.color = colorOf(band);
        p.pushClip(vertical ? Rect{-width, 0.8f * height * from, 2 * width, 0.8f * height * span}
                            : Rect{width * from, -height, width * span, 2 * height});
        p.text(text, {}, style);
        p.popClip();
    }
}

}  // namespace Tovani::Game::ReridUvor
