/*
 * Paints the scene from back to front, so that later layers cover earlier ones: sky, birds and
 * isles, then water, sun glints and waders, then rushes in both lower corners. Heights hang on the
 * horizon, 580 above the middle, and y grows upwards. No motion is stored between frames; it comes
 * from the clock and look::sway.
 */
#include "games/agile/cc/lagoon.h"

#include "engine/core/time.h"
#include "platform/kit/scenery/far_bird.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::CC {

using namespace engine;

namespace {

void drawFlight(Painter& p, Rect sky, Color color) {
    for (int i = 0; i < 5; ++i) {
        // The wrap is 200 wider than the sky and starts 100 before it, so a bird jumps back while
        // out of sight.
        const float x = look::wrapped(static_cast<float>(Time::now * 26) + 820 - 62.0f * i, sky.w + 200) - 100;
        // Bird 1 flies lowest, at 46; the others rise by 14 a step, up to 88 for bird 4.
        const Vec2 at{sky.x + x, sky.y + 46 + 14.0f * std::abs(i - 1)};
        drawFarBird(p, at, 22, look::sway(5, i), color);
    }
}

// Long leaves that lean in from a lower corner.
void drawRushes(Painter& p, Vec2 corner, float side, const look::Palette& c) {
    static const Path blade = Path::svg("M0 0C-46-90-34-220 0-330C34-220 46-90 0 0Z");
    const Color dark = mix(c.pop, look::night, 0.78f);
    // A `side` of -1 mirrors the whole clump for the right corner.
    p.push(corner, 0, {side, 1});
    for (int i = 0; i < 5; ++i) {
        p.push({-10 + 22.0f * i, -40}, -14 - 16.0f * i + 2 * look::sway(1.1f, i), Vec2{1, 1} * (0.72f + 0.06f * i));
        p.fill(blade, Paint::linear({0, 330}, i % 2 ? c.pop : mix(c.pop, dark, 0.5f), {0, 40}, dark));
        p.pop();
    }
    p.pop();
}

}  // namespace

void drawLagoon(Painter& p, Rect all, const look::Palette& c) {
    const float horizon = all.centre().y + 580;
    const Rect sky{all.x, horizon, all.w, all.top() - horizon}, water{all.x, all.y, all.w, horizon - all.y};
    const Vec2 sun{170, horizon + 16};
    look::drawSky(p, sky,
                  {.above = mix(c.main, c.field, 0.6f),
                   .below = mix(c.sky, look::sunLight, 0.6f),
                   .light = sun,
                   .sun = 110,
                   .sunColor = look::paper},
                  {{{-250, horizon + 290}, 230}, {{300, horizon + 470}, 280}});
    drawFlight(p, sky, c.main);
    p.picture("isle", Rect{all.x - 20, horizon - 4, 250, 148}, mix(c.main, c.deep, 0.7f));
    // Mirrored, so the isle reaches 350 to the left from just past the right edge.
    p.push({all.right() + 10, horizon - 4}, 0, {-1, 1});
    p.picture("isle", Rect{0, 0, 350, 208}, mix(c.main, c.deep, 0.55f));
    p.pop();

    // The one unit of overlap keeps a seam from showing between the two.
    const Rect far{all.x, horizon - 260, all.w, 260}, near{all.x, all.y, all.w, far.y + 1 - all.y};
    p.rect(far, Paint::vertical(far, mix(c.pop, c.sky, 0.6f), c.pop));
    p.rect(near, Paint::vertical(near, c.pop, mix(c.pop, look::night, 0.55f)));
    for (int i = 0; i < 5; ++i)
        p.ellipse({sun.x + 12 * look::sway(1.2f, i), horizon - 12 - 24.0f * i}, {120 - 18.0f * i, 6},
                  look::paper.alpha(0.8f));
    look::drawRipples(p, water, 16, white.alpha(0.25f));
    for (auto [x, y, height] : {Vec3{-70, 52, 96}, {10, 34, 74}}) {
        p.ellipse({x - 6, horizon - y}, {0.3f * height, 5}, white.alpha(0.6f));
        // The picture is placed by its centre, so half its height puts the feet on the waterline.
        p.picture("wader", Vec2{x, horizon - y + height / 2}, height, white, 3 * look::sway(0.8f, static_cast<int>(y)));
    }
    drawRushes(p, {all.x, all.y}, 1, c);
    drawRushes(p, {all.right(), all.y}, -1, c);
}

}  // namespace Tovani::Game::Agile::CC
