/*
 * Paints the circus by depth: sea, tent and the pool's far wall behind the actors, then the ball,
 * then the water and near rim in front. The functions keep no state of their own; motion comes
 * from the clock, look::sway and the ball passed in. Later strokes cover earlier ones, so the
 * order of the calls gives the depth. Widths are laid out for x from -3 to 3, while the camera's
 * visible area sets the top and bottom.
 */
#include "games/boring/bj/circus.h"

#include "engine/core/time.h"
#include "engine/scene/camera.h"
#include "platform/kit/scenery/band.h"
#include "platform/kit/scenery/bunting.h"
#include "platform/look/pieces.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::BJ {

using namespace engine;

namespace {

void drawSea(Painter& p, const look::Palette& c) {
    constexpr float horizon = -1.3f;
    look::drawSky(p, {}, {.light = {1.3f, -0.4f}, .reach = 2, .glow = white.alpha(0.7f), .sun = 0.5f});
    look::drawCloud(p, {-1.2f + 0.2f * look::sway(0.3f), 0.6f}, 1.7f, white.alpha(0.75f));
    look::drawCloud(p, {1.3f + 0.2f * look::sway(0.25f, 2), 1.7f}, 1.2f, white.alpha(0.6f));
    p.picture("desert-island", Vec2{-1.55f, horizon + 0.36f}, 1, white.alpha(0.8f));
    // The height is counted from the bottom edge, -1.3 + 2.9 = 1.6, which puts the top of the
    // water on the horizon.
    const Rect sea{-3, -2.9f, 6, horizon + 2.9f};
    p.rect(sea, Paint::vertical(sea, mix(c.field, c.main, 0.25f), mix(c.field, c.main, 0.6f)));
    for (int i = 0; i < 12; ++i) {
        const Vec2 at = look::scatter(i, sea.grown(-0.2f)) + Vec2{0.1f * look::sway(1, i), 0};
        // Glints lengthen towards the viewer: 0.15 at the horizon, 0.15 + 0.25 * 1.2 = 0.45 at y =
        // -2.5.
        p.line(at, at + Vec2{0.15f + 0.25f * (horizon - at.y), 0}, 0.04f, white.alpha(0.45f));
    }
    p.picture("sailboat", Vec2{0.6f + 0.5f * look::sway(0.12f), horizon + 0.1f}, 0.7f, white, 4 * look::sway(1.4f));
}

// The left one; the right is its mirror.
void drawCurtain(Painter& p, const look::Palette& c, float top) {
    // The widest fold goes first, reaching 1.26, then 0.84 and 0.42, so each narrower one stays
    // visible on top.
    for (int fold = 3; fold > 0; --fold) {
        const float reach = 0.42f * fold, tie = -3 + 0.11f * fold;
        Path cloth;
        cloth.moveTo({-3, top}).lineTo({-3 + reach, top}).quadTo({-3 + reach, 1.2f}, {tie, -0.5f});
        cloth.quadTo({tie + 0.1f * fold, -1.6f}, {tie + 0.09f * fold, -3}).lineTo({-3, -3}).close();
        p.fill(cloth, fold == 2 ? white : mix(c.main, c.field, fold == 3 ? 0.15f : 0));
    }
    p.line({-3, -0.45f}, {-2.66f, -0.52f}, 0.17f, c.pop);
}

}  // namespace

void drawCircus(Painter& p, const look::Palette& c) {
    const Rect seen = Camera::main()->visible();
    const float eaves = seen.top() - 1.55f;
    drawSea(p, c);
    drawBunting(p, {-2.75f, eaves - 0.77f}, {2.75f, eaves - 0.77f},
                {.cord{0.025f, white, 0.68f}, .flags = 11, .drop = 0.42f},
                {mix(c.pop, c.sky, 0.3f), mix(white, c.sky, 0.3f), mix(c.main, c.sky, 0.3f)});
    for (float side : {1.0f, -1.0f}) {
        p.push({}, 0, {side, 1});
        drawCurtain(p, c, eaves);
        p.pop();
    }
    // Nine scallops 2/3 wide have their middles from -2.67 to 2.67 and fill -3 to 3 exactly. Their
    // tops shrink to 70%, so the stripes converge.
    for (int i = 0; i < 9; ++i) {
        const float half = 1.0f / 3, x = (i - 4) * 2 * half;
        const Color cloth = i % 2 ? c.field : white;
        p.circle({x, eaves - 0.07f}, half, c.deep.alpha(0.16f));
        p.circle({x, eaves}, half, cloth);
        p.polygon(
            {{x - half, eaves}, {x + half, eaves}, {(x + half) * 0.7f, seen.top()}, {(x - half) * 0.7f, seen.top()}},
            cloth);
    }
    look::lipBox(p, {-3.2f, -3.1f, 6.4f, 0.34f}, 0.1f, white, look::paper, look::sand, 0.12f);
    // The far wall starts at waterLine - 1 = -4.75, the height of the near rim in drawPool, and
    // ends at -3.21, above the highest wave. The translucent water thus has a back everywhere.
    p.rect({-3, waterLine - 1, 6, 1.54f}, mix(c.main, c.deep, 0.25f));
}

void drawPool(Painter& p, const look::Palette& c) {
    const Rect seen = Camera::main()->visible();
    constexpr float rim = -4.75f;
    // The surface swings between -3.81 and -3.69. Place and time are added in the sine, so the
    // waves run to the left.
    const Band<24> water(-3, 3, rim, [](float x) {
        return waterLine + 0.06f * std::sin(3.6f * (x + 3) + 2.2f * static_cast<float>(Time::now));
    });
    water.fill(p, Paint::linear({0, waterLine}, mix(c.main, c.field, 0.3f).alpha(0.45f), {0, rim}, c.main.alpha(0.8f)));
    water.drawCrest(p, 0.06f, white.alpha(0.8f));
    p.rect({-3, seen.y, 6, rim - seen.y}, c.deep);
    for (int i = 0; i < 7; ++i) {
        const float x = -3.5f + i;
        p.polygon({{x, rim}, {x + 1, rim}, {x + 0.5f, rim - 0.8f}}, i % 2 ? c.pop : white);
        // The sparkles hang at -5.9, so they are left out when the view ends at -6 or higher.
        if (seen.y < -6) p.sparkle({x + 1, rim - 1.15f}, 0.2f, look::sunLight);
    }
    look::lipBox(p, {-3.2f, rim - 0.05f, 6.4f, 0.24f}, 0.1f, look::lit(c.pop), c.pop, look::shaded(c.pop), 0.08f);
}

void drawBeachBall(Painter& p, const look::Palette& c, const BallJuggle& ball, float squash) {
    constexpr float r = BallJuggle::radius;
    const Color gores[]{look::berry, look::paper, look::sun, look::berry, look::paper, look::sun};
    // Pole and edges turn with the ball, while shade and gloss below use unturned coordinates: the
    // light stays put as the ball rolls.
    const Vec2 pole = Vec2{0.2f, 0.28f}.rotated(ball.angle);
    const auto edge = [&](float gore) { return Vec2{r, 0}.rotated(ball.angle + 60 * gore); };
    const auto bend = [&](float gore) { return mix(pole, edge(gore), 0.55f) + edge(gore).perpendicular() * 0.2f; };
    p.push(ball.at, 0, {1 + squash, 1 - squash});
    p.circle({-0.03f, -0.06f}, r + 0.01f, c.deep.alpha(0.35f));
    for (int i = 0; i < 6; ++i) {
        Path gore;
        // A gore runs from the pole along a curve to its edge, follows the rim in eight chords of
        // 7.5 degrees, and returns along the next gore's first curve. Sharing that curve leaves no
        // gap between neighbours.
        gore.moveTo(pole).quadTo(bend(i), edge(i));
        for (int k = 1; k <= 8; ++k) gore.lineTo(edge(i + k / 8.0f));
        p.fill(gore.quadTo(bend(i + 1), pole).close(), gores[i]);
    }
    p.circle(pole, 0.16f, look::paper);
    p.circle({}, r, Paint::radial({0.3f, 0.42f}, 1.45f, c.deep.alpha(0), c.deep.alpha(0.3f)));
    p.glow({0.3f, 0.42f}, {0.36f, 0.32f}, white.alpha(0.7f));
    p.pop();
}

}  // namespace Tovani::Game::Boring::BJ
