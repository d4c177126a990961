/*
 * Paints the reef and the jelly anew on each call, from the clock and the visible rectangle, with
 * no state kept between frames. drawReef() goes from far to near: open water, bubbles, walls, then
 * the sea bed if it is in view. The layers use different shares of the camera's height, so they
 * slip against each other as it climbs. drawJelly() works around its own origin, and the caller
 * sets place and size.
 */
#include "games/agile/cs/reef.h"

#include "engine/core/time.h"
#include "platform/kit/scenery/light_shaft.h"
#include "platform/kit/scenery/motes.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/kit/sheet.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::CS {

using namespace engine;
using look::scatter;

namespace {

constexpr int clam = 3;  // on the sheet, after three ledges of corals
constexpr Color shallows = rgb(0x11808A), abyss = rgb(0x141C45);

void drawSeaweed(Painter& p, Vec2 foot, float height, Color color, int index) {
    Vec2 stem[8];
    for (int i = 0; i < 8; ++i) {
        const float t = static_cast<float>(i) / 7;
        // The sway grows with `t`, so the foot stays put and the tip moves by up to 0.25. The
        // index shifts the phase, which keeps neighbours from swaying in step.
        stem[i] = foot + Vec2{t * 0.25f * static_cast<float>(std::sin(Time::now * 1.3 + index + 5 * t)), t * height};
        const Vec2 leaf = Vec2{0, 0.62f}.rotated(i % 2 ? 48 : -48), across = leaf.perpendicular() * 0.2f;
        p.polygon({stem[i], stem[i] + leaf * 0.5f + across, stem[i] + leaf, stem[i] + leaf * 0.5f - across}, color);
    }
    p.line(stem, 0.08f, color);
}

// The tails point to negative x, so the shoal has to be moved towards positive x.
void drawShoal(Painter& p, Vec2 at, Color color) {
    for (int i = 0; i < 11; ++i) {
        p.push(at + scatter(i, {-1.2f, -0.5f, 2.4f, 1}) + Vec2{0, 0.06f * look::sway(2, i)});
        p.ellipse({}, {0.15f, 0.07f}, color);
        p.polygon({{-0.1f, 0}, {-0.25f, 0.08f}, {-0.25f, -0.08f}}, color);
        p.pop();
    }
}

void drawOpenWater(Painter& p, Rect water, const look::Palette& palette) {
    p.rect(water, Paint::linear({0, water.top()}, shallows, {0, water.y + 2}, abyss));
    for (int i = 0; i < 3; ++i) {
        const float x = 2.1f * static_cast<float>(i) - 0.8f + 0.3f * look::sway(0.4f, i), low = water.top() - 10;
        drawLightShaft(p, {x, water.top()}, 0.8f, {x - 3.8f, low}, 1.8f, palette.lit().alpha(0.2f));
    }
    // Wraps after 60 s. The whale uses this distance once and the shoal twice, and both come round
    // in 15, so the step back from 15 to 0 causes no jump; a factor that isn't whole would.
    const float swum = static_cast<float>(std::fmod(Time::now * 0.25, 15));
    // The range starts 8 below the water because the whale is drawn 7 above its `y` and would
    // otherwise appear too late at the lower edge.
    eachPassing(water.y - 8, water.top(), -0.85f * water.centre().y, 8, [&](int n, float y) {
        p.picture("whale", Vec2{-comingRound(swum + 5 + 6.0f * n, 15), y + 7}, 2.7f, abyss.alpha(0.42f),
                  3 * look::sway(0.6f));
        drawShoal(p, {comingRound(2 * swum + 4.0f * n, 15), y + 3.6f}, mix(shallows, white, 0.3f).alpha(0.4f));
    });
}

void drawWalls(Painter& p, Rect seen, const look::Palette& palette) {
    for (int wall : {0, 1}) {
        // Everything inside is placed for the left wall, and the second pass mirrors it. Adding
        // 1.3 and 2.2, half of each spacing, staggers the right wall against the left.
        p.push({}, 0, {wall ? -1.0f : 1.0f, 1});
        eachPassing(seen.y - 5, seen.top() + 2, -0.65f * seen.centre().y, 2.6f, [&](int n, float y) {
            // 0 at the bottom of the view and 1 at the top, so the far wall grows lighter towards
            // the surface.
            const float height = clamp01((y - seen.y) / seen.h);
            const Color far = mix(abyss, shallows, 0.15f + 0.45f * height);
            const Vec2 at{-4.1f + scatter(n + 60 + wall, 0.7f), y + 1.3f * wall};
            drawSeaweed(p, at + Vec2{1.1f, 0.6f}, 2.4f, far, n);
            p.ellipse(at, {1.45f, 1.7f}, far);
        });
        eachPassing(seen.y - 5, seen.top() + 4, -0.3f * seen.centre().y, 4.4f, [&](int n, float y) {
            y += 2.2f * wall - 0.6f;
            p.ellipse({-4.3f, y}, {0.75f, 2.9f}, abyss);
            p.glow({-3.3f, y + 0.7f}, {1.5f, 1.5f}, palette.main.alpha(0.16f + 0.06f * look::sway(1.4f, n + 60)));
            // Adding 60 keeps the remainder from going negative for `n` down to -60, and as a
            // multiple of 3 it leaves the order of the ledges alone. The remainder never reaches
            // the clam.
            Sheet{"reef"}.draw(p, (n + 60 + wall) % 3, {-2.7f, y}, 2.8f, white, 1.2f * look::sway(1.2f, n + 60));
        });
        p.pop();
    }
}

void drawSeaBed(Painter& p, const look::Palette& palette) {
    p.picture("wreck", Vec2{1.9f, 0.5f}, 3.8f, white.alpha(0.85f));
    for (int i = 0; i < 4; ++i)
        drawSeaweed(p, {-1.4f - 0.55f * i, -1.3f}, 1.6f + scatter(i, 1.6f, 1), palette.field, i);
    // Its top, -4.5 + 3.6 = -0.9, is also the top of the ellipse below, so the gradient starts
    // right at the edge of the sand.
    const Rect bed{-5, -4.5f, 10, 3.6f};
    p.ellipse({0, -5.4f}, {9, 4.5f}, Paint::vertical(bed, mix(shallows, look::sand, 0.35f), abyss));
    for (int i = 0; i < 9; ++i) p.ellipse(scatter(i, {-3.6f, -3.4f, 7.2f, 1.8f}), {0.4f, 0.05f}, abyss.alpha(0.25f));
    p.glow({0, -1.5f}, {1.9f, 0.45f}, abyss.alpha(0.6f));
    Sheet{"reef"}.draw(p, clam, {0, -0.2f}, 2.9f);
    p.picture("jellyfish", Vec2{-2.2f, 1.2f + 0.15f * look::sway(1.6f)}, 1.2f);
}

}  // namespace

void drawReef(Painter& p, Rect seen, const look::Palette& palette) {
    // The bubbles use this larger area, so that they leave and return outside the visible part.
    const Rect water = seen.grown(0.4f);
    drawOpenWater(p, water, palette);
    const float risen = static_cast<float>(std::fmod(Time::now * 0.5, water.h)) - seen.centre().y * 0.4f;
    for (int i = 0; i < 14; ++i)
        p.ring(drifting(i, water, risen, 0.1f), 0.05f + scatter(i, 0.08f, 2), 0.025f, white.alpha(0.2f));
    drawWalls(p, seen, palette);
    // Once the lower edge of the view is above 2.5, the bed is out of sight: the wreck, centred at
    // 0.5 and 3.8 in size, ends at about 2.4.
    if (seen.y < 2.5f) drawSeaBed(p, palette);
}

// `skin` is the position in playerBalls(), and 0 wears nothing extra. Ears are painted before the
// bell, which hides their roots; ribbon, glasses and crown come after the face, to lie on top.
void drawJelly(Painter& p, int skin, Color color, float trailing) {
    const Color shade = look::shaded(color);
    for (int i = 0; i < 4; ++i) {
        Vec2 tentacle[6];
        for (int k = 0; k < 6; ++k) {
            const float t = static_cast<float>(k) / 5;
            // Roots sit at -0.63, -0.21, 0.21 and 0.63. With `trailing` at 1 the tips are drawn
            // halfway in, the outer ones to 0.315, and the length grows from 1.6 to 2.3. The wave
            // is added in proportion to `t`, so the roots stay fixed under the bell.
            tentacle[k] = {(0.42f * static_cast<float>(i) - 0.63f) * (1 - 0.5f * t * trailing) +
                               0.16f * t * static_cast<float>(std::sin(Time::real * 6 + i - 5 * t)),
                           -0.4f - t * (1.6f + 0.7f * trailing)};
        }
        p.line(tentacle, 0.22f, i % 2 ? color : mix(color, shade, 0.6f));
    }
    for (float side : {-1.0f, 1.0f}) {
        if (skin == 1) p.polygon({{0.2f * side, 0.8f}, {0.85f * side, 1.35f}, {0.95f * side, 0.3f}}, color);
        if (skin == 2) p.ellipse({0.42f * side, 1.25f}, {0.24f, 0.62f}, color);
    }
    const Rect bell{-1, -0.55f, 2, 1.55f};
    // The bell covers the upper part of these five circles, and what remains is its scalloped rim.
    for (int i = -2; i <= 2; ++i) p.circle({0.42f * static_cast<float>(i), -0.52f}, 0.26f, mix(color, white, 0.45f));
    p.roundBox(bell, {0.77f, 0.77f, 0.33f, 0.33f}, Paint::radial({0.36f, 0.6f}, 1.1f, look::lit(color), color));
    p.arc({0.1f, 0.15f}, 0.68f, 0.13f, 35, 75, white.alpha(0.7f));
    for (float side : {-1.0f, 1.0f}) {
        p.ellipse({0.68f * side, -0.16f}, {0.17f, 0.11f}, look::berry.alpha(0.35f));
        p.ellipse({0.38f * side, 0.12f}, {0.18f, 0.24f}, look::ink);
        p.circle({0.38f * side + 0.05f, 0.22f}, 0.08f, white);
    }
    p.arc({0, -0.05f}, 0.16f, 0.08f, 200, 340, look::ink);
    if (skin == 3) p.picture("ribbon", Vec2{0.55f, 0.95f}, 1.1f, white, -15);
    if (skin == 4) p.picture("sunglasses", Vec2{0, 0.15f}, 1.9f);
    if (skin == 5) p.picture("crown", Vec2{0, 1.35f}, 1.3f);
}

}  // namespace Tovani::Game::Agile::CS
