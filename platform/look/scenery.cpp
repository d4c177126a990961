/*
 * Draws skies, stars and ripples without keeping any state: scatter() turns an index into a fixed
 * place, and sway() moves it by the ornaments' clock.
 */
#include "platform/look/scenery.h"

#include "engine/scene/ornaments.h"

namespace look {

float scatter(int index, float span, int row) {
    // Steps that no small fraction comes near, neither alone nor against each other.
    constexpr double steps[]{0.6180339887, 0.4142135624, 0.7320508076, 0.3027756377};
    // The fraction of this sum is the place: index 1 in row 0 gives 0.788, or 78.8 of a span of
    // 100. Index 0 lands at 0.17 in each row.
    const double way = 0.17 + index * steps[row & 3];
    return static_cast<float>(way - std::floor(way)) * span;
}

Vec2 scatter(int index, Rect box) { return {box.x + scatter(index, box.w), box.y + scatter(index, box.h, 1)}; }

float wrapped(float value, float span) {
    // fmod keeps the sign, so −30 in a span of 100 stays −30 and needs the span added to become
    // 70.
    const float rest = std::fmod(value, span);
    return rest < 0 ? rest + span : rest;
}

float sway(float pace, int index) { return static_cast<float>(std::sin(engine::Ornaments::now * pace + index * 1.9)); }

void drawSky(Painter& p, Rect box, const Sky& sky, std::initializer_list<Cloud> clouds) {
    // The upper colour alone decides: if it is clear, the lower one is not painted either.
    if (sky.above.a > 0) p.rect(box, engine::Paint::vertical(box, sky.above, sky.below));
    p.glow(sky.light, {sky.reach, sky.reach}, sky.glow);
    if (sky.sun > 0) p.circle(sky.light, sky.sun, sky.sunColor);
    int index = 0;
    for (const Cloud& cloud : clouds)
        drawCloud(p, cloud.at + Vec2{22 * sway(0.16f, index++), 0}, cloud.width, white.alpha(cloud.alpha));
}

void drawStars(Painter& p, Rect box, int count) {
    for (int i = 0; i < count; ++i) {
        // One value drives both size and opacity, so a star grows as it brightens.
        const float twinkle = sway(1.3f, i);
        p.sparkle(scatter(i, box), 10 + scatter(i, 8, 2) + 4 * twinkle, white.alpha(0.55f + 0.25f * twinkle));
    }
}

void drawRipples(Painter& p, Rect water, int count, Color color) {
    for (int i = 0; i < count; ++i) {
        const float near = (static_cast<float>(i) + 0.6f) / static_cast<float>(count);
        // Bends the even steps so that they widen towards the viewer: of ten ripples the first
        // lies 0.03 of the height down, the last 0.94.
        const float down = water.h * near * (0.45f + 0.55f * near);
        p.ellipse({water.x + scatter(i, water.w) + 26 * sway(0.55f, i), water.top() - down},
                  {76 + 100 * near, 4 + 8 * near}, color);
    }
}

}  // namespace look
