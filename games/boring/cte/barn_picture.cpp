/*
 * Paints the barn and the things in it with shapes, gradients and a few pictures. drawBarn lays
 * down the wall, the drifting specks, the roof and the hay in that order, each covering the edges
 * of what came before. The egg, the broken egg and the basket are separate calls for the scene,
 * and the basket reuses drawEgg for its heap. Nothing is kept between calls: movement comes from
 * the arguments and from look::sway.
 */
#include "games/boring/cte/barn_picture.h"

#include "platform/look/pieces.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Boring::CTE {

using namespace engine;

namespace {

constexpr float eave = 3.3f, floorLine = -4.2f;

void drawWall(Painter& p, const look::Palette& c) {
    // Planks are 0.96 wide but 0.95 apart, so the small overlap leaves no gaps between them.
    for (int i = 0; i < 8; ++i) {
        const Rect plank{-3.8f + 0.95f * i, floorLine - 0.3f, 0.96f, eave - floorLine + 0.6f};
        const Color wood = mix(c.deep, c.main, i % 2 ? 0.2f : 0.27f);
        p.rect(plank, Paint::vertical(plank, mix(c.deep, look::ink, i % 2 ? 0.4f : 0.3f), wood));
    }
    const Color beam = mix(c.deep, c.main, 0.36f);
    for (float side : {-1.0f, 1.0f}) {
        p.line({side * 3.4f, 1.5f}, {side * 1.9f, eave + 0.2f}, 0.26f, mix(beam, c.deep, 0.4f));
        p.line({side * 3.4f, floorLine}, {side * 3.4f, eave}, 0.46f, beam);
    }
    const Vec2 window{0, 1.1f};
    // A shaft of light widens from the window to the floor and fades from 0.16 to 0.02. It is
    // drawn before the window, whose frame hides its upper end.
    p.polygon({window + Vec2{-0.8f, 0.4f}, {-3.2f, floorLine}, {-0.2f, floorLine}, window + Vec2{0.85f, -0.3f}},
              Paint::linear(window, c.sky.alpha(0.16f), {0, floorLine}, c.sky.alpha(0.02f)));
    p.circle(window, 1.08f, beam);
    p.circle(window, 0.9f, Paint::linear({0, 2}, c.pop, {0, 0.2f}, mix(c.pop, white, 0.4f)));
    look::drawCloud(p, window + Vec2{0.12f * look::sway(0.4f), -0.4f}, 1.1f, white.alpha(0.6f));
    // Each bar runs both ways from the centre, which gives one upright and one level bar.
    for (Vec2 bar : {Vec2{0.95f, 0}, Vec2{0, 0.95f}}) p.line(window - bar, window + bar, 0.1f, beam);
}

// Shingles of the one colour that golden eggs stand out from.
void drawRoof(Painter& p, const look::Palette& c, float top) {
    // Rows are added until they reach the top of the view, so tall screens are filled. When the
    // top is not above the eave, no row is drawn and the division by top - eave is never reached.
    for (int row = 0; eave + 0.8f * row < top; ++row) {
        const float y = eave + 0.8f * row;
        // The share of c.pop falls from 0.42 at the eave to 0.14, so the roof grows paler upwards;
        // the factor 1.3 gets it there at about 77% of the height.
        const Color shingle = mix(white, c.pop, mix(0.42f, 0.14f, clamp01(1.3f * (y - eave) / (top - eave))));
        for (int i = 0; i < 9; ++i) {
            // Tiles are 1.3 tall on rows 0.8 apart, so each row covers the upper part of the one
            // below. Odd rows shift by 0.45, half the spacing.
            const Rect tile{-3.7f + 0.9f * i - 0.45f * (row % 2), y - look::scatter(i + row * 9, 0.14f), 0.92f, 1.3f};
            p.roundBox(tile, {0, 0, 0.34f, 0.34f}, Paint::vertical(tile, mix(shingle, c.pop, 0.25f), shingle));
        }
    }
}

void drawHay(Painter& p, const look::Palette& c, float bottom) {
    // Two bales are stacked on the left and one on the right, which leaves room there for the
    // nest.
    for (float side : {-1.0f, 1.0f})
        for (int i = 0; i < (side < 0 ? 2 : 1); ++i) {
            const Rect bale = Rect::centred({side * (3.15f + 0.25f * i), floorLine + 0.4f + 0.85f * i}, {1.5f, 0.8f});
            look::lipBox(p, bale, 0.2f, c.main, mix(c.main, c.deep, 0.2f), c.shaded(), 0.08f);
            for (float x : {0.35f, 1.05f}) p.rect({bale.x + x, bale.y, 0.08f, bale.h}, c.shaded());
        }
    p.picture("nest-with-eggs", Vec2{3, floorLine + 1.1f}, 0.95f);
    // Rows go down until they pass the lower edge of the view. Each is 1.25 tall at a step of 1.1,
    // so no gap shows, and each is 0.1 nearer to c.deep than the one above.
    for (int row = 0; floorLine - 1.1f * row > bottom; ++row) {
        const float y = floorLine - 1.1f * row;
        const Color hay = mix(c.main, c.deep, 0.1f * row);
        p.rect({-3.8f, y - 1.5f, 7.6f, 1.25f}, hay);
        for (int i = 0; i < 7; ++i) {
            const Vec2 at{1.2f * (i - 3) + 0.5f * (row % 2), y - 0.25f},
                stalk = at + Vec2{0, -0.1f - look::scatter(i, 0.4f)};
            // Ellipses of half width 0.85 stand 1.2 apart, so they overlap and turn the straight
            // upper edge of the row into a bumpy one.
            p.ellipse(at, {0.85f, 0.3f}, hay);
            p.line(stalk, stalk + Vec2{0.35f, 0}.rotated(look::scatter(i + row, 90, 1) - 45), 0.05f,
                   c.field.alpha(0.7f));
        }
    }
}

}  // namespace

void drawBarn(Painter& p, const look::Palette& c, Rect seen, const BackgroundMovement& drift) {
    drawWall(p, c);
    for (float y : drift.backgrounds)
        for (int i = 0; i < 18; ++i) {
            const Vec2 at = look::scatter(i, Rect::centred({0, y}, {6.4f, drift.tile}));
            // A drift tile is taller than the wall, so specks beyond the floor or the eave are
            // skipped.
            if (at.y < floorLine - 0.4f || at.y > eave + 0.4f) continue;
            // Multiples of five become feathers: 0, 5, 10 and 15 of the 18, which leaves 14 dots
            // per tile.
            if (i % 5) p.circle(at, 0.035f, c.sky.alpha(0.35f));
            else p.picture("feather", at, 0.45f, white.alpha(0.4f), 15 * look::sway(1, i));
        }
    drawRoof(p, c, seen.top());
    drawHay(p, c, seen.y);
}

void drawEgg(Painter& p, Vec2 at, float degrees, float size) {
    Vec2 shell[22];
    for (int i = 0; i < 22; ++i) {
        const Vec2 round = Vec2{0, 1}.rotated(i * 360.0f / 22);
        // The half width shrinks with height: 0.275 at round.y = 0.5 against 0.325 at -0.5, so the
        // narrow end is up. The points are turned here and not through push, so the shine stays at
        // the upper right while the egg spins.
        shell[i] = (round * Vec2{0.3f - 0.05f * round.y, 0.39f}).rotated(degrees);
    }
    p.push(at, 0, {size, size});
    p.polygon(shell, Paint::radial({0.1f, 0.16f}, 0.48f, look::lit(look::sunLight), look::sunLip));
    p.circle({0.1f, 0.15f}, 0.06f, look::paper);
    p.pop();
}

void drawBrokenEgg(Painter& p, Vec2 at, float spread) {
    // Scaling about the centre lets the puddle grow from nothing as spread rises from 0.
    p.push(at, 0, {spread, spread});
    p.ellipse({}, {0.8f, 0.24f}, white);
    p.ellipse({0.35f, -0.14f}, {0.4f, 0.2f}, white);
    p.ellipse({0, 0.06f}, {0.28f, 0.19f}, Paint::radial({0.1f, 0.15f}, 0.35f, look::sunLight, look::sunLip));
    p.pop();
}

// Works from back to front: the dark opening, the eggs, then the body that hides their lower
// halves, and the rim last.
void drawBasket(Painter& p, const look::Palette& c, int eggs) {
    p.ellipse({0, 0.06f}, {0.78f, 0.17f}, mix(c.pop, look::ink, 0.6f));
    constexpr Vec2 heap[]{{-0.1f, 0.1f}, {0.42f, 0.08f}, {-0.45f, 0.06f}, {0.16f, 0.14f}};
    // At most four eggs show, however high the count. They lean outwards by their place: 0.42
    // gives -21 degrees.
    for (int i = 0; i < std::min(eggs, 4); ++i) drawEgg(p, heap[i], heap[i].x * -50, 0.65f);
    const Rect body{-0.74f, -0.7f, 1.48f, 0.7f};
    p.roundBox(body, {0, 0, 0.45f, 0.45f}, Paint::vertical(body, c.pop, look::shaded(c.pop)));
    // The weave has four pieces above three, the lower row shifted by half a step.
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i < 4 - row; ++i)
            p.roundBox({-0.62f + 0.32f * i + 0.16f * row, -0.33f - 0.2f * row, 0.27f, 0.13f}, 0.06f, look::lit(c.pop));
    look::lipBox(p, {-0.85f, -0.1f, 1.7f, 0.19f}, 0.09f, white, c.sky, look::sand, 0.05f);
}

}  // namespace Tovani::Game::Boring::CTE
