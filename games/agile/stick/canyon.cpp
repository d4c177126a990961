/*
 * Paints the scene around the koala from back to front: sky, two rows of buttes, three terraces,
 * the river and the boughs at the upper corners. Nothing is kept between frames; the caller hands
 * in how far the front and the back have moved, and each row takes its share of one of them, so
 * that far rows pass more slowly. Clouds, birds and swaying run on the clock instead. Pillars and
 * bushes are drawn by separate calls, since other objects lie between them and the canyon.
 */
#include "games/agile/stick/canyon.h"

#include <algorithm>
#include <cmath>

#include "engine/core/time.h"
#include "platform/kit/ridge.h"
#include "platform/kit/scenery/far_bird.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::SH {

using namespace engine;

namespace {

using look::scatter, look::sway;

constexpr Color dusk = rgb(0x6B2C8F);

void drawHeavens(Painter& p, Rect all, const look::Palette& c, Daytime time) {
    struct Light {
        Color above, below;
        Vec2 sun;
    };
    // One row for each Daytime, in the order of the enum, because its value is the index below.
    const Light lights[]{{mix(c.pop, white, 0.5f), mix(c.sky, look::sunLight, 0.3f), {190, 170}},
                         {mix(c.pop, white, 0.3f), c.sky, {230, 330}},
                         {mix(c.main, look::berry, 0.25f), look::sunLight, {120, 130}}};
    const Light& light = lights[static_cast<int>(time)];
    const Rect sky{all.x, -200, all.w, all.top() + 200};
    p.rect(sky, Paint::linear({0, all.top()}, light.above, {0, 120}, light.below));
    for (float radius : {330.0f, 250.0f}) p.circle(light.sun, radius + 6 * sway(0.8f), look::paper.alpha(0.24f));
    p.circle(
        light.sun, 175,
        Paint::linear(light.sun + Vec2{0, 175}, white, light.sun - Vec2{0, 175}, mix(look::sunLight, white, 0.5f)));
    // Clouds drift to the left at 6, 9 and 12 units a second, while the birds fly to the right in
    // a line, 52 units apart.
    const auto now = static_cast<float>(Time::sinceSceneLoad);
    for (int i = 0; i < 3; ++i)
        look::drawCloud(p, {comingRound(scatter(i, 1500) - now * (6 + 3 * i), 1500), 250 + 140.0f * i}, 240 + 50.0f * i,
                        look::paper.alpha(0.7f));
    p.picture("canyon-balloon", Vec2{-110 + 90 * sway(0.09f), 400 + 24 * sway(0.5f)}, 170);
    for (int i = 0; i < 4; ++i) {
        const Vec2 at{comingRound(now * 40 + 700 - 52.0f * i, 1600), 270 + scatter(i, 90)};
        drawFarBird(p, at, 22, sway(6, i), c.deep.alpha(0.55f));
    }
}

// The range reaches one height beyond both sides, so that a butte doesn't pop up or vanish at the
// edge of the screen.
void drawButtes(Painter& p, Rect all, float ground, float height, float moved, Color tint) {
    eachPassing(all.x - height, all.right() + height, moved, height * 1.55f, [&](int n, float x) {
        const float tall = height * (n % 2 ? 0.7f : 1 + scatter(n + 8, 0.2f));
        p.picture(n % 2 ? "canyon-arch" : "canyon-butte", Vec2{x, ground + tall / 2}, tall, tint);
    });
}

// One step down into the gorge: a lit rim over a wall with gullies.
void drawTerrace(Painter& p, Rect all, const Ridge& rim, float foot, Color top, Color bottom) {
    const Rect box{all.x, foot, all.w, 0};
    Ridge wall = rim;
    // The wall is the same ridge 16 units lower, which leaves a lit strip of even height above it.
    wall.level -= 16;
    // The rim is filled just past the lowest point of the wall's edge, so no gap opens between
    // them: at level -92 and swell 16 the wall lies at -108 and the rim's filling ends at -125.
    rim.draw(p, {all.x, wall.level - rim.swell - 1, all.w, 0}, look::lit(top), top);
    wall.draw(p, box, top, bottom);
    // Gullies go by rim.travelled, so they stay in their place on the wall as it passes.
    eachPassing(all.x - 90, all.right() + 90, rim.travelled, 130, [&](int n, float along) {
        const float x = along + scatter(n + 20, 60), y = wall.heightAt(x) - 14;
        p.polygon({{x, y}, {x - 50, foot}, {x + 14, foot}},
                  Paint::linear({0, y}, dusk.alpha(0.3f), {0, foot}, dusk.alpha(0.05f)));
    });
}

}  // namespace

void drawCanyon(Painter& p, Rect all, const look::Palette& c, Daytime time, float frontMoved, float behindMoved) {
    drawHeavens(p, all, c, time);
    drawButtes(p, all, -70, 210, behindMoved / 2 + 150, white.alpha(0.35f));
    drawButtes(p, all, -130, 420, behindMoved + 330, white.alpha(0.88f));
    const Color rock = mix(c.main, look::berry, 0.35f);
    const auto shade = [&](float depth) {
        return mix(mix(rock, c.field, 0.15f), mix(dusk, look::night, 0.55f), depth);
    };
    // Each foot lies below the lowest point of the next edge, or sky would show between the steps:
    // -370 is under -320 - 34 = -354, -580 under -560, and -740 under the river's -722.
    drawTerrace(p, all, {-92, 16, 700, behindMoved}, -370, shade(0.1f), shade(0.4f));
    drawTerrace(p, all, {-320, 34, 560, frontMoved * 0.7f + 200}, -580, shade(0.42f), shade(0.7f));
    drawTerrace(p, all, {-520, 40, 640, frontMoved + 500}, -740, shade(0.68f), shade(0.92f));

    const Ridge river{-700, 22, 820, frontMoved};
    river.draw(p, all, mix(c.pop, c.sky, 0.2f), mix(c.pop, look::night, 0.7f));
    look::drawRipples(p, {all.x, all.y, all.w, -730 - all.y}, 14);
    // The right bough is the left one mirrored, hung 60 units lower. Taking all.right() for both
    // sides relies on a rectangle with 0 in its middle.
    for (float side : {-1.0f, 1.0f}) {
        p.push({side * (all.right() + 20), all.top() - (side < 0 ? 250 : 310)}, 2 * sway(1.1f, side > 0), {-side, 1});
        p.picture("gum-bough", Vec2{190, -100}, 280);
        p.pop();
    }
}

void drawPillar(Painter& p, float width, float bottom, const look::Palette& c) {
    // Narrow pillars get smaller corners, so the body between them keeps some width: 62 units wide
    // gives about 12 instead of 20.
    const float half = width / 2, corner = std::min(20.0f, half * 0.4f);
    const Color dark = mix(c.main, c.deep, 0.62f);
    p.rect({-half + corner, bottom, width - 2 * corner, -bottom - 20}, dark);
    float top = -40;
    // Slabs are stacked downwards until one passes the bottom, which must be negative. The width
    // goes into the scatter, so pillars of different widths are built differently, yet look the
    // same in every frame.
    for (int i = 0; top > bottom; ++i) {
        const float height = 64 + scatter(i + static_cast<int>(width), 70),
                    inset = corner * (0.1f + scatter(i, 0.6f, 1));
        // Five units are left free above each slab, where the dark body shows as a joint.
        const Rect slab{-half + inset, top - height, width - 2 * inset, height - 5};
        const Color rock = mix(i % 3 == 1 ? c.lit() : c.main, c.deep, 0.07f * i + (i % 2 ? 0 : 0.1f));
        p.roundBox(slab, corner, mix(rock, dusk, 0.42f));
        const Rect face{slab.x + slab.w * (0.16f + scatter(i, 0.14f, 2)), slab.y + 10, 0, slab.h - 10};
        p.roundBox({face.x, face.y, slab.right() - face.x, face.h}, corner,
                   Paint::linear({face.x, face.y}, rock, {slab.right(), slab.top()}, look::lit(rock)));
        top -= height;
    }
    // Three boxes share the top at 0, and each covers the upper part of the one before: 26 units
    // of light edge, 18 of main colour and 14 of shadow remain. They also hide the start of the
    // topmost slab.
    p.roundBox({-half, -58, width, 58}, corner, dark);
    p.roundBox({-half, -44, width, 44}, corner, c.main);
    p.roundBox({-half, -26, width, 26}, {corner / 2, corner / 2, 12, 12},
               Paint::vertical({0, -26, 0, 26}, look::paper, look::sunLight));
}

void drawBushes(Painter& p, Rect all, const look::Palette& c) {
    for (int i = 0; i < 7; ++i)
        p.ellipse({all.x + 180.0f * i, all.y}, {150, 60 + scatter(i, 40)}, mix(c.pop, look::night, 0.8f));
    for (int i = 0; i < 6; ++i) {
        // Tall at the sides and low in the middle, where the play is: 280 for the first, 136 for
        // the third.
        const float height = 130 + 24 * std::fabs(i - 2.5f) * std::fabs(i - 2.5f);
        p.picture("canyon-agave", Vec2{all.x + 30 + 204.0f * i, all.y + height * 0.42f}, height, white,
                  2 * sway(1.3f, i));
    }
}

}  // namespace Tovani::Game::Agile::SH
