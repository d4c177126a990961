#include "games/boring/mp/pool_picture.h"

#include "platform/look/pieces.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::MP {

using namespace engine;

void drawPool(Painter& p, const look::Palette& c, Rect borders) {
    const Rect all = borders.grown(rimWidth + 0.1f);
    p.rect(all, Paint::vertical(all, mix(c.sky, c.field, 0.5f), mix(c.field, c.main, 0.75f)));
    for (float x = -3; x < 3.1f; x += 0.75f)
        p.rect({x + 0.015f * look::sway(1.4f, x * 4 + 12), all.y, 0.03f, all.h}, white.alpha(0.16f));
    for (float y = all.y; y < all.top(); y += 0.75f) p.rect({all.x, y, all.w, 0.03f}, white.alpha(0.16f));

    constexpr float Radius = RacketController::Radius;
    p.circle(SpawnPoint, Radius, Paint::radial(SpawnPoint, Radius, mix(c.main, c.deep, 0.42f), c.main));
    for (float ring : {0.75f, 1.75f})
        p.ring(SpawnPoint, ring + 0.04f * look::sway(1.6f, ring), 0.05f, white.alpha(0.13f));
    for (int i = 0; i < 40; ++i) p.circle(SpawnPoint + Vec2{Radius, 0}.rotated(9.0f * i), 0.045f, white.alpha(0.75f));
    p.push({borders.x, borders.y}, 0, {0.01f, 0.01f});
    look::drawRipples(p, {0, 0, borders.w * 100, borders.h * 100 - 180}, 16, white.alpha(0.2f));
    p.pop();

    const auto afloat = [&](const char* toy, Vec2 at, float size, int index) {
        at += Vec2{look::sway(0.5f, index), look::sway(0.7f, index + 1)} * 0.08f;
        p.glow(at + Vec2{-0.12f, -0.25f}, Vec2{0.6f, 0.5f} * size, c.deep.alpha(0.25f));
        p.picture(toy, at, size, white, 10 * look::sway(0.8f, index));
    };
    afloat("ring-buoy", {-2.2f, 1.75f}, 1.15f, 0);
    afloat("sailboat", {2.25f, 1.9f}, 1, 2);
    afloat("hibiscus", {-2.4f, borders.y + 0.7f}, 0.6f, 4);
    afloat("diving-mask", {2.3f, borders.y + 0.75f}, 0.8f, 6);

    p.rect({borders.right() - 0.1f, borders.y, 0.1f, borders.h}, c.deep.alpha(0.14f));
    for (float y : {borders.y - 0.3f, borders.top()}) p.rect({all.x, y, all.w, 0.3f}, look::paper);
    for (float x : {borders.x - 0.3f, borders.right()}) {
        p.rect({x, all.y, 0.3f, all.h}, look::paper);
        for (float y = all.y; y < all.top(); y += 1.5f) p.rect({x, y, 0.3f, 0.75f}, look::sand);
    }
}

void drawRacket(Painter& p, const look::Palette& c, const RacketController& racket, float knock) {
    p.push({-0.07f, -0.14f});
    p.line(racket.RacketPieces, 0.42f, c.deep.alpha(0.25f));
    p.pop();
    p.line(racket.RacketPieces, 0.5f + 0.2f * knock, white.alpha(0.35f + 0.4f * knock));
    for (int i : {0, 8, 1, 7, 2, 6, 3, 5, 4}) {
        const Vec2 at = racket.RacketPieces[i];
        const Color color = i % 2 ? look::paper : c.pop;
        p.circle(at, racket.pieceRadius + 0.02f + 0.04f * knock,
                 Paint::radial(at + Vec2{0.07f, 0.1f}, 0.34f, look::lit(color), mix(color, look::sunLip, 0.55f)));
    }
}

void drawResizeBall(Painter& p, const ReSizeBall& ball, Vec2 at) {
    const bool plus = ball.DeltaSizeChange > 0;
    const Color color = plus ? look::leaf : look::berry;
    p.circle(at, ball.radius + 0.05f, white.alpha(0.6f));
    p.circle(at, ball.radius, Paint::radial(at + Vec2{0.1f, 0.12f}, 0.3f, look::lit(color), color));
    p.line(at - Vec2{0.12f, 0}, at + Vec2{0.12f, 0}, 0.08f, white);
    if (plus) p.line(at - Vec2{0, 0.12f}, at + Vec2{0, 0.12f}, 0.08f, white);
}

}  // namespace Tovani::Game::Boring::MP
