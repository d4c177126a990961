/*
 * Paints the pool in layers from the floor upwards, then offers the pieces that move on it:
 * racket, swim ring and resize balls. drawPool sets the order of its helpers, and that order
 * decides what covers what. Things above the floor go through drawAbove, which paints them twice,
 * first as a tinted shadow. Sizes are in world units, and the racket's arc is taken from the rules
 * so that the mosaic matches its way.
 */
#include "games/boring/mp/pool_picture.h"

#include "platform/kit/scenery/stripes.h"
#include "platform/kit/tiled_pattern.h"
#include "platform/look/pieces.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::MP {

using namespace engine;

namespace {

constexpr Color lagoon = rgb(0x5FDCE8);

// Whatever is above the floor throws its shadow on it: the higher, the farther to the lower left.
template <class Draw>
void drawAbove(Painter& p, Vec2 at, float degrees, float height, Draw draw) {
    // The shadow pass comes first so the thing itself covers it. A height of 0.2 moves the shadow
    // by (-0.12, -0.2), and the shift is made before turning, so shadows fall the same way
    // whatever the angle.
    p.pushTint({0, 0.2f, 0.9f, 0.25f});
    p.push(at - Vec2{0.6f, 1} * height, degrees);
    draw();
    p.pop();
    p.popTint();
    p.push(at, degrees);
    draw();
    p.pop();
}

// Rind, pale line and flesh are three rings round an open middle. Nine seeds, 40 degrees apart,
// close the circle evenly.
void drawMelonFloat(Painter& p) {
    p.ring({}, 0.6f, 0.14f, look::leaf);
    p.ring({}, 0.51f, 0.06f, look::paper);
    p.ring({}, 0.37f, 0.24f, Paint::linear({0.3f, 0.4f}, look::lit(look::berry), {-0.2f, -0.3f}, look::berry));
    for (int i = 0; i < 9; ++i)
        p.line(Vec2{0.34f, 0}.rotated(40.0f * i), Vec2{0.4f, 0}.rotated(40.0f * i), 0.045f, look::ink);
}

// Ten panels of 36 degrees reach 18 to each side and so meet their neighbours. The even number
// keeps the two colours alternating all the way round, and the point at 0.92 of the length draws
// each hem inwards.
void drawParasol(Painter& p) {
    for (int i = 0; i < 10; ++i) {
        const Vec2 out = Vec2{1.55f, 0}.rotated(36.0f * i);
        const Color cloth = i % 2 ? look::valueColor(5) : look::paper;
        p.polygon({{0, 0}, out.rotated(-18), out * 0.92f, out.rotated(18)},
                  Paint::linear({}, mix(cloth, white, 0.45f), out, cloth));
    }
    p.circle({}, 0.13f, look::sun);
}

void drawPalm(Painter& p) {
    // The odd fronds are drawn first, so the lighter-handed order leaves 0, 2 and 4 lying over
    // them.
    for (int frond : {1, 3, 0, 2, 4}) {
        const Color green = frond % 2 ? look::leafLip : look::leaf;
        // Fronds fan out from 104 degrees for frond 0 to 20 for frond 4, before the sway. The
        // middle one takes longer steps and reaches farther.
        Vec2 at, way = Vec2{frond == 2 ? 0.27f : 0.22f, 0}.rotated(104 - 21.0f * frond + 2 * look::sway(1.1f, frond));
        // Each of the ten steps moves along the stem and then bends it by 4 degrees, so the frond
        // droops in a curve.
        for (int i = 0; i < 10; ++i, at += way, way = way.rotated(-4))
            for (float side : {-1.0f, 1.0f}) {
                // Towards the tip the leaflets shorten from 0.72 to about 0.5 and close in on the
                // stem, from 56 degrees to 20.
                const Vec2 leaf = way.normalized().rotated(side * (56 - 4.0f * i)) * (0.72f - 0.025f * i);
                p.polygon({at, at + leaf * 0.55f - way * 0.15f, at + leaf + way * 0.5f, at + way * 1.1f},
                          side > 0 ? mix(green, look::sunLight, 0.22f) : green);
            }
    }
}

void drawFloor(Painter& p, const look::Palette& c, Rect all) {
    const Color shallow = mix(lagoon, c.sky, 0.55f);
    p.rect(all, Paint::linear({0, all.top()}, shallow, {0, -4}, mix(lagoon, c.main, 0.75f)));
    drawChecks(p, all, 0.02f, 0.5f, c.main.alpha(0.2f));
    // Steps of radius 2.75, 2.3 and 1.85, largest first so that each smaller one lies on top.
    // Their centre is below the lower edge, so only their upper parts show.
    for (int step = 0; step < 3; ++step) {
        const Vec2 foot{0, all.y - 1.1f};
        const float radius = 2.75f - 0.45f * step;
        p.ring(foot, radius, 0.16f, c.deep.alpha(0.2f));
        p.circle(foot, radius, mix(mix(lagoon, c.main, 0.4f), c.sky, 0.3f * step));
    }
    // The mosaic reaches 2.86 from SpawnPoint, just past the middle line of the racket.
    constexpr float reach = RacketController::Radius + 0.08f, margin = 8.0f / 464;
    // The picture holds one quarter of the mosaic, turned four times round SpawnPoint. The margin
    // leaves its outermost edge out.
    for (int quarter = 0; quarter < 4; ++quarter) {
        p.push(SpawnPoint, 90.0f * quarter);
        p.pictureRegion("mosaic", {margin, margin, 1 - margin, 1 - margin}, {0, 0, reach, reach});
        p.pop();
    }
}

void drawLight(Painter& p, Rect all) {
    constexpr float side = 4.6f, margin = 8.0f / 528;
    const Vec2 drift = Vec2{look::sway(0.6f), look::sway(0.45f, 1)} * 0.22f;
    p.push(drift);
    // The tiled area is grown by 0.25, a little more than the 0.22 that scales the drift, so that
    // the moving net does not bare an edge.
    gridTile(all.grown(0.25f), {side, side}, [&](Vec2 at) {
        p.pictureRegion("light-net", Rect{0, 0, 1, 1}.grown(-margin), Rect::centred(at, {side, side}),
                        white.alpha(0.2f));
    });
    p.pop();
}

void drawRim(Painter& p, const look::Palette& c, Rect borders) {
    const Rect all = borders.grown(0.3f);
    // The rim's shadow falls on the right and upper inner edges, in keeping with drawAbove. The
    // upper strip stops 0.14 short so that the two translucent strips do not darken their shared
    // corner.
    p.rect({borders.right() - 0.14f, borders.y, 0.14f, borders.h}, c.deep.alpha(0.2f));
    p.rect({borders.x, borders.top() - 0.14f, borders.w - 0.14f, 0.14f}, c.deep.alpha(0.2f));
    for (float y : {all.y, borders.top()}) p.rect({all.x, y, all.w, 0.3f}, look::paper);
    for (float x : {all.x, borders.right()}) {
        p.rect({x, all.y, 0.3f, all.h}, look::paper);
        for (float y = all.y; y < all.top(); y += 1) p.rect({x, y, 0.3f, 0.5f}, look::lit(c.pop));
    }
}

}  // namespace

void drawPool(Painter& p, const look::Palette& c, Rect borders) {
    // Painted 0.1 beyond the rim, so the floor does not end right at the edge of the view.
    const Rect all = borders.grown(rimWidth + 0.1f);
    drawFloor(p, c, all);
    drawLight(p, all);
    // Three tenths of the way from the top of the racket's arc to the upper edge: between 0.78 and
    // 5.78 that is 2.28. The bathers are placed from here to keep off the arc.
    const float above = mix(SpawnPoint.y + RacketController::Radius, all.top(), 0.3f);
    const Vec2 drift = Vec2{look::sway(0.5f), look::sway(0.7f, 1)} * 0.07f;
    drawAbove(p, Vec2{1.8f, above} + drift, 58 + 5 * look::sway(0.6f), 0.2f,
              [&] { p.picture("sunbather", Vec2{}, 2.7f); });
    drawAbove(p, Vec2{-2.35f, above - 0.8f} - drift, 30 * look::sway(0.3f), 0.2f, [&] { drawMelonFloat(p); });
    // Drawn between the two groups: the rim covers the bathers where they meet it, while board,
    // parasol and palm stand over it.
    drawRim(p, c, borders);
    drawAbove(p, {all.x + 1.4f, above + 0.7f}, 0, 0.28f, [&] { p.picture("diving-board", Vec2{}, 1.26f); });
    drawAbove(p, {all.right() - 0.55f, all.y + 0.65f}, 10 * look::sway(0.3f), 0.34f, [&] { drawParasol(p); });
    drawAbove(p, {all.x + 0.1f, all.y}, 0, 0.16f, [&] { drawPalm(p); });
}

void drawRacket(Painter& p, const look::Palette& c, const RacketController& racket, float knock) {
    const auto& pieces = racket.RacketPieces;
    const float thick = 2 * racket.pieceRadius + 0.08f + 0.1f * knock;
    const auto tube = [&](Vec2 shift, float width, Color color) {
        p.push(shift);
        p.line(pieces, width, color);
        p.pop();
    };
    tube({-0.1f, -0.18f}, thick, c.deep.alpha(0.4f));
    tube({}, thick + 0.14f + 0.2f * knock, white.alpha(0.75f));
    tube({}, thick, look::sunLip);
    tube({0.015f, 0.03f}, thick - 0.08f, look::sun);
    // Bands on pieces 1, 4 and 7 lie evenly about the middle piece. Each is turned to the arc's
    // radius so that it crosses the tube, and its length follows the spacing of the pieces.
    for (int i : {1, 4, 7}) {
        p.push(pieces[i], angleOf(pieces[i] - SpawnPoint));
        p.roundBox(Rect::centred({}, {thick, 0.6f * distance(pieces[0], pieces[1])}), 0.03f, look::berry);
        p.pop();
    }
    tube({0.04f, 0.09f}, 0.08f, white.alpha(0.55f));
}

// Draws round the origin, so the caller must have moved the painter to the ball. Four pale wedges
// of 34 degrees leave 56 degrees of the ring's colour between them.
void drawSwimRing(Painter& p, const look::Palette& c, float radius, Color color) {
    p.circle({-0.1f, -0.18f}, radius, c.deep.alpha(0.4f));
    p.circle({}, radius, color);
    for (int i = 0; i < 4; ++i) p.pie({}, radius, 90.0f * i + 28, 90.0f * i + 62, mix(color, c.sky, 0.8f));
}

// The place comes from the caller because it is carried on past ball.at. Both kinds get the level
// bar; the upright one turns it into a plus.
void drawResizeBall(Painter& p, const ReSizeBall& ball, Vec2 at) {
    const bool plus = ball.DeltaSizeChange > 0;
    const Color color = plus ? look::leaf : look::berry;
    p.circle(at, ball.radius + 0.05f, white.alpha(0.6f));
    p.circle(at, ball.radius, Paint::radial(at + Vec2{0.1f, 0.12f}, 0.3f, look::lit(color), color));
    p.line(at - Vec2{0.12f, 0}, at + Vec2{0.12f, 0}, 0.08f, white);
    if (plus) p.line(at - Vec2{0, 0.12f}, at + Vec2{0, 0.12f}, 0.08f, white);
}

}  // namespace Tovani::Game::Boring::MP
