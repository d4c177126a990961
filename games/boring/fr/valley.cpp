/*
 * Paints the background from back to front: sky, sun and rays, clouds, the land with its turning
 * mill, balloons, then boughs at both sides. It keeps no state of its own; everything follows from
 * the height climbed and the time. Clouds, balloons and boughs sink at 0.12, 0.25 and 0.75 of the
 * climb, which gives the depth.
 */
#include "games/boring/fr/valley.h"

#include "engine/core/time.h"
#include "platform/look/hud.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::FR {

using namespace engine;

namespace {

/// Calls `draw(index, y)` for those of an endless column of things that are in sight.
void forColumn(Rect screen, float sunk, float gap, auto draw) {
    // The first index is the last one to have sunk past the start of the column, 300 below the
    // screen. With 1000 sunk and a gap of 430 it is 2, at 440 below. A thing keeps its index while
    // it sinks, so whatever is scattered by index stays the same.
    for (int i = static_cast<int>(sunk / gap); gap * i - sunk < screen.h + 700; ++i)
        draw(i, screen.y - 300 + gap * i - sunk);
}

}  // namespace

void Valley::draw(Painter& p, Rect screen, float climbed, const look::Palette& palette) const {
    // The land sinks ever more slowly and by less than 150: at 5000 climbed it is 75 down.
    const Rect ground{screen.x, screen.y - 150 * climbed / (climbed + 5000), screen.w, screen.w};
    const auto belowHud = [&](float y) { return clamp01((screen.top() - look::Hud::below() - y) / 120); };
    const Vec2 sun{-10, ground.top() - 300};
    const Color dawn = mix(look::sunLight, palette.pop, 0.3f), noon = mix(palette.field, palette.sky, 0.3f);
    // The two parts of the sky meet at the top of `low`, where both gradients have the colour
    // `noon`.
    const Rect low{screen.x, sun.y - 300, screen.w, 760}, high{low.x, low.top(), low.w, screen.top() - low.top()};
    p.rect(high.grown(4), Paint::vertical(high, mix(palette.main, palette.field, 0.25f), noon));
    p.rect(low, Paint::linear({0, low.top()}, noon, sun, mix(dawn, look::paper, 0.25f)));
    for (int i = 0; i < 9; ++i) {
        const Vec2 ray = Vec2{1100, 0}.rotated(10 + 20.0f * i + 4 * look::sway(0.2f));
        // Leaves rays 2, 4 and 6, around 50, 90 and 130 degrees, each 14 degrees wide.
        if (i % 2 == 0 && i % 8)
            p.polygon({sun, sun + ray.rotated(-7), sun + ray.rotated(7)},
                      Paint::linear(sun, white.alpha(0.4f), sun + ray, clear));
    }
    p.circle(sun, 190, look::paper.alpha(0.4f));
    p.circle(sun, 140, mix(look::paper, look::sunLight, 0.45f));
    forColumn(screen, climbed * 0.12f, 430, [&](int i, float y) {
        // Clouds fade out as they sink the last 300 towards the sun's height, and below it none is
        // drawn.
        const float alpha = 0.5f * clamp01((y - sun.y) / 300);
        if (alpha > 0)
            look::drawCloud(p, {(i % 2 ? 1 : -1) * (240 + look::scatter(i, 220)), y}, 420, white.alpha(alpha));
    });
    land.draw(p, ground);
    // The hub is given as a point of the painting, so the sails stay on the mill as the land
    // sinks.
    const Vec2 mill = Painting::placeIn(ground, {770, 506});
    for (int i = 0; i < 4; ++i) {
        p.push(mill, 90.0f * i - static_cast<float>(std::fmod(Time::now * 30, 360)));
        p.roundBox({12, -3, 66, 22}, 4, look::paper);
        p.line({}, {78, -3}, 5, palette.deep);
        p.pop();
    }
    forColumn(screen, climbed * 0.25f, 760, [&](int i, float y) {
        const float x = (i % 2 ? -1 : 1) * (150 + look::scatter(i, 200)) + 24 * look::sway(0.4f, i);
        // Without the first two, the lowest balloon starts 1220 above the lower edge of the
        // screen.
        if (i > 1)
            p.picture("air-balloon", {x, y}, 150 + look::scatter(i, 90, 2), white.alpha(belowHud(y)),
                      3 * look::sway(0.9f, i));
    });
    forColumn(screen, climbed * 0.75f, 270, [&](int i, float y) {
        const float side = i % 2 ? 1 : -1, size = 0.8f + look::scatter(i, 0.35f);
        // The side also mirrors the picture, so one bough serves both edges.
        p.push({side * (screen.w / 2 + 30), y}, 4 * look::sway(1.1f, i), {-side * size, size});
        p.pushAlpha(belowHud(y));
        p.picture("bough", Vec2{80, 0}, 512);
        p.popAlpha();
        p.pop();
    });
}

}  // namespace Tovani::Game::Boring::FR
