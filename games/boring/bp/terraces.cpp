/*
 * Paints the storm over the rice terraces, and the pieces, bubble and umbrella of the game.
 * drawTerraces works from far to near: sky, peaks, five terraces, the bubble's mound, rain and
 * clouds. flash whitens the clouds and lightens the upper sky for a moment. Pieces, bubble and
 * umbrella are drawn around the origin, so the caller places them first.
 */
#include "games/boring/bp/terraces.h"

#include "engine/scene/camera.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::BP {

using namespace engine;

namespace {

Color earth(const look::Palette& c) { return mix(c.pop, look::ink, 0.42f); }

float bankAt(int step, float x) {
    // The steps widen towards the viewer: without the wave the banks lie at -1.9, -2.47, -3.18,
    // -4.03 and -5.02. Shifting the wave per step keeps them from running parallel.
    return -1.9f - 0.5f * step - 0.07f * step * step + 0.26f * std::sin(0.62f * x + 1.9f * step);
}

// Each terrace is a sheet of water with a green bank before it, drawn only down to the next one.
void drawStep(Painter& p, const look::Palette& c, int step, float bottom) {
    constexpr int points = 15;
    const float near = step / 4.0f;
    Vec2 water[2 * points], bank[points];
    for (int i = 0; i < points; ++i) {
        const float x = -3.5f + 0.5f * i;
        water[i] = bank[i] = {x, bankAt(step, x)};
        // The first half of the points follows this bank to the right, the second half the next
        // bank back to the left, so the outline closes without crossing itself. The last step has
        // no next bank and ends at the bottom of the view.
        water[2 * points - 1 - i] = {x, step == 4 ? bottom : bankAt(step + 1, x)};
    }
    p.polygon(water, step == 4 ? mix(c.main, c.deep, 0.6f) : mix(c.sky, c.field, 0.25f + near));
    const Color green = mix(mix(c.field, c.main, 0.55f), c.shaded(), near);
    p.line(bank, 0.14f + 0.16f * near, green);
    // Odd steps begin one point later, so the tufts of neighbouring banks are staggered.
    for (int i = step % 2; i < points; i += 2) {
        const float height = 0.2f + 0.3f * near, wind = 0.05f * look::sway(1.8f, i + step);
        for (float leaf : {-0.45f, 0.0f, 0.45f})
            p.polygon({bank[i] - Vec2{0.06f, 0}, bank[i] + Vec2{0.06f, 0},
                       bank[i] + Vec2{leaf * height + wind, height * (1.3f - std::fabs(leaf) * 0.6f)}},
                      green);
    }
}

void drawClouds(Painter& p, Color color, float flash, int layer) {
    const Rect seen = Camera::main()->visible();
    // Even a full flash leaves 40% of the cloud's own colour.
    const Color cloud = mix(color, white, 0.6f * flash);
    const float y = seen.top() - 1.55f + 0.35f * layer;
    for (int i = 0; i < 7; ++i)
        p.circle({-3.5f + 1.1f * i + 0.5f * layer + 0.08f * look::sway(0.5f, i), y},
                 0.62f + look::scatter(i, 0.25f, layer), cloud);
    // The front layer hangs 0.35 higher and is filled up to the top of the view, so no sky shows
    // above its puffs.
    if (layer) p.rect({seen.x, y, seen.w, seen.top() - y}, cloud);
}

}  // namespace

void drawTerraces(Painter& p, const look::Palette& c, float flash) {
    const Rect seen = Camera::main()->visible(), sky{seen.x, -2.3f, seen.w, seen.top() + 2.3f};
    p.rect(sky, Paint::vertical(sky, mix(c.main, c.deep, 0.62f - 0.25f * flash), mix(c.field, c.main, 0.15f)));
    for (int i = 0; i < 6; ++i) {
        const Vec2 foot{-3.3f + 1.35f * i, -2.3f};
        const float height = 1.3f + look::scatter(i, 1.5f), half = 0.62f + look::scatter(i, 0.3f, 1);
        Path peak;
        peak.moveTo(foot - Vec2{half * 1.4f, 0});
        // The curve stays below its control points: at 1.3 times the height its top reaches 0.75 *
        // 1.3 = 0.975 of it.
        peak.curveTo(foot + Vec2{-half, height * 1.3f}, foot + Vec2{half, height * 1.3f}, foot + Vec2{half * 1.4f, 0});
        p.fill(peak.close(),
               Paint::linear(foot + Vec2{0, height}, mix(c.main, c.deep, i % 2 ? 0.2f : 0.05f), foot, c.field));
    }
    // Far to near, so each bank and its tufts overlap the water behind them.
    for (int step = 0; step < 5; ++step) drawStep(p, c, step, seen.y);
    p.ellipse(bubblePlace - Vec2{0, 1.2f}, {1.55f, 0.42f}, look::shaded(earth(c)));
    p.ellipse(bubblePlace - Vec2{0, 1.1f}, {1.45f, 0.36f}, look::lit(earth(c)));

    for (int i = 0; i < 22; ++i) {
        // A drop falls 6 units a second and wraps round at the height of the view, so 22 drops
        // make endless rain.
        const float fallen = look::wrapped(look::scatter(i, seen.h, 1) + 6 * static_cast<float>(Time::now), seen.h);
        // The drift of 0.1 per unit fallen matches the slant of the stroke, 0.04 to 0.4, so drops
        // move along their own line.
        const Vec2 at{seen.x + look::scatter(i, seen.w + 1) - 0.1f * fallen, seen.top() - fallen};
        p.line(at, at + Vec2{0.04f, 0.4f}, 0.025f, white.alpha(0.22f));
    }
    drawClouds(p, mix(c.field, c.main, 0.6f), flash, 0);
    drawStormFront(p, c, flash);
}

void drawStormFront(Painter& p, const look::Palette& c, float flash) { drawClouds(p, c.field, flash, 1); }

void drawPiece(Painter& p, const look::Palette& c, const Piece& piece, float turned) {
    // The piece is drawn in a frame that turns with it; turning the light back keeps the bright
    // side facing the same way on screen.
    const Vec2 light = Vec2{0.5f, 0.8f}.rotated(-turned), size = piece.size();
    if (piece.kind == Piece::hail) {
        p.circle(light * -0.03f, size.x / 2, mix(c.deep, look::ink2, 0.6f));
        p.circle(light * 0.015f, size.x / 2 - 0.02f,
                 Paint::radial(light * 0.14f, 0.45f, white, mix(white, look::ink2, 0.3f)));
        return;
    }
    const Color color = piece.kind == Piece::clod ? earth(c) : mix(earth(c), look::sand, 0.35f);
    p.roundBox(Rect::centred(light * -0.05f, size), 0.13f, mix(color, look::night, 0.5f));
    p.roundBox(Rect::centred({}, size), 0.13f, Paint::linear(light * 0.3f, look::lit(color), light * -0.3f, color));
    // Grains are placed as shares of the size, so one set fits both shapes: the first lies at x =
    // -0.2 * 1.6 = -0.32 on a twig and about -0.1 on a clod.
    for (Vec2 grain : {Vec2{-0.2f, 0.15f}, {0.22f, -0.05f}, {-0.05f, -0.22f}})
        p.circle(grain * size, 0.04f, look::shaded(color));
}

void drawBubble(Painter& p, const look::Palette& c, float radius, float alarm) {
    p.circle({}, radius, Paint::radial({}, radius, white.alpha(0.05f), white.alpha(0.5f)));
    // The rim sits just inside the radius, so its outer edge nearly matches the guard radius; it
    // goes from white to the pop colour as alarm nears 1.
    p.ring({}, radius - 0.025f, 0.06f, mix(white, c.pop, alarm));
    p.arc({}, radius * 0.78f, 0.1f, 25, 68, white);
    p.arc({}, radius * 0.82f, 0.05f, 200, 250, white.alpha(0.6f));
}

// A round umbrella, seen from above.
void drawProtector(Painter& p, const look::Palette& c, float lean) {
    constexpr float r = protectorRadius;
    p.circle({-0.02f, -0.08f}, r, look::shaded(c.pop));
    p.circle({}, r, Paint::radial({0.22f, 0.3f}, 0.9f, look::lit(c.pop), c.pop));
    // Four wedges of 45 degrees, one every 90, leave the canopy showing between them: eight panels
    // in two colours, turned by lean.
    for (int i = 0; i < 4; ++i) p.pie({}, r, lean + 90.0f * i, lean + 90.0f * i + 45, look::paper);
    p.circle({0, -0.03f}, 0.14f, look::sunLip);
    p.circle({}, 0.13f, look::sunLight);
}

}  // namespace Tovani::Game::Boring::BP
