/*
 * Draws the numbered pebbles, the leafy connector and the seaside pool they belong to. Everything
 * is computed from the arguments and the swaying clock, with no state kept. The scenery is split
 * into shore, pool and rim, so a caller can draw the rim's stones and shells over the pool and
 * whatever lies in it. Heights grow upwards, and each method paints from back to front.
 */
#include "games/casual/vuzezudiro/art.h"

#include "engine/core/concat.h"
#include "platform/kit/scenery/band.h"
#include "platform/kit/scenery/plants.h"

namespace Tovani::Game::Casual::VuzeZudiro {

using namespace engine;

// Neighbours in number differ clearly. From 11 on they are dark, and ringed.
Color pebbleColor(int id) {
    // Nineteen colours for ids 1 to 19. Id 0 or 20 would read outside the table, so callers must
    // keep to that range.
    constexpr uint32_t colors[]{0xFFFBF2, 0xFFCB66, 0xFF8B38, 0xEE4C7C, 0x8558E4, 0x2399D6, 0x67BC48,
                                0xFFBDC6, 0xC04CC4, 0xB87545, 0x1C3D82, 0xD93A58, 0x24814A, 0x42267C,
                                0x0F7C74, 0x4F6BEF, 0x7D1A47, 0x0A4241, 0x27163F};
    return rgb(colors[id - 1]);
}

void drawPebble(Painter& p, int id, Vec2 at, float side) {
    const Color color = pebbleColor(id);
    // All that follows is measured in a square of 150 and scaled to side: a side of 75 halves
    // everything, text included.
    p.push(at, 0, Vec2{1, 1} * (side / 150));
    const Rect face{-72, -62, 144, 134};
    // Corners depend on the id alone, so pebbles with the same number have the same shape.
    const auto corner = [id](int which) { return 44 + look::scatter(id, 22, which); };
    const Corners corners{corner(0), corner(1), corner(2), corner(3)};
    // The same shape 11 lower shows as a thick edge. With it the pebble spans -73 to 72 and stays
    // within the square.
    p.roundBox({face.x, face.y - 11, face.w, face.h}, corners, look::shaded(color));
    p.roundBox(face, corners, Paint::radial({40, 54}, 90, look::lit(color), color));
    p.circle({-44, -26}, 5, look::shaded(color).alpha(0.3f));
    p.circle({-33, -40}, 3.5f, look::shaded(color).alpha(0.3f));
    if (id > 10) p.ring({0, 5}, 54, 6, look::sunLight);
    // Two digits need the smaller size to fit. Ids 1, 2 and 8 have pale colours, so their numbers
    // are dark instead of white.
    p.text(concat(id), {0, 5}, look::round(id < 10 ? 84 : 64, id <= 2 || id == 8 ? look::ink : white));
    p.pop();
}

void drawConnector(Painter& p, Vec2 middle) {
    const Vec2 knot = middle + Vec2{0, 4};
    look::lipBox(p, Rect::centred(knot, {70, 40}), 18, look::leaf, look::leaf, look::leafLip, 6);
    // Both leaves start at the knot's middle; the box drawn after them hides where they meet.
    p.line(knot, knot + Vec2{-9, -46}, 13, look::leafLip);
    p.line(knot, knot + Vec2{12, -38}, 13, look::leaf);
    look::lipBox(p, Rect::centred(knot, {32, 54}), 16, rgb(0xA4D458), rgb(0x67BC48), look::leafLip, 5);
}

void drawShore(Painter& p, Rect screen, float beach, const look::Palette& c) {
    // beach is the height of the waterline, and the sea takes the 130 above it.
    const float horizon = beach + 130;
    const Rect sky{screen.x, horizon, screen.w, screen.top() - horizon}, sea{screen.x, beach, screen.w, 130};
    look::drawSky(p, sky,
                  {.above = c.sky,
                   .below = mix(c.field, rgb(0xFF7458), 0.4f),
                   .light = {250, horizon + 10},
                   .reach = 380,
                   .sun = 104},
                  {{{-330, horizon + 70}, 220}, {{430, horizon + 150}, 170}, {{-250, screen.top() - 50}, 190}});
    p.rect(sea, Paint::vertical(sea, mix(c.pop, c.sky, 0.55f), mix(c.pop, c.sky, 0.15f)));
    look::drawRipples(p, sea, 12);
    for (float i = 0; i < 4; ++i)
        p.ellipse({250 + 10 * look::sway(1.2f, static_cast<int>(i)), horizon - 12 - 24 * i}, {90 - 14 * i, 5},
                  c.sky.alpha(0.8f));
    p.picture("sailboat", Vec2{-120 + 30 * look::sway(0.15f), horizon + 22}, 72);
    const Rect sand{screen.x, screen.y, screen.w, beach - screen.y};
    p.rect(sand, Paint::vertical(sand, mix(c.sky, c.field, 0.5f), mix(c.field, c.main, 0.2f)));
    // Foam goes on after sea and sand to hide the straight seam between them. Each patch is 192
    // wide at steps of 154, so neighbours overlap; the last reaches 1174 from the left edge.
    for (int i = 0; i < 8; ++i)
        p.ellipse({screen.x + 154 * static_cast<float>(i), beach + 2}, {96, 13 + 4 * look::sway(1.1f, i)}, look::paper);
    for (int i = 0; i < 14; ++i)
        p.ellipse(look::scatter(i, Rect{screen.x, screen.y, screen.w, 260}), {13, 6}, c.shaded().alpha(0.2f));
}

void drawPool(Painter& p, Rect pool, float tide, const look::Palette& c) {
    // drawRim mixes the same rock colour; change both together or the stones no longer match the
    // basin.
    const Color rock = mix(c.shaded(), look::ink2, 0.4f), bed = mix(c.pop, c.sky, 0.5f);
    look::lipBox(p, pool.grown(32), 76, look::lit(rock), rock, look::shaded(rock), 14);
    p.roundBox(pool.grown(6), 52, Paint::vertical(pool, bed, mix(bed, c.pop, 0.5f)));
    // tide runs from 0 to 1: the water is 110 high at 0 and pool.h - 40 at 1, which puts its
    // surface 46 below the pool's top. A pool 1000 high at 0.5 holds 535.
    const Rect water{pool.x - 6, pool.y - 6, pool.w + 12, mix(110.0f, pool.h - 40, tide)};
    // Two corners stay square because the surface is flat there; the other two follow the rounded
    // bed.
    p.roundBox(water, {0, 0, 52, 52}, Paint::vertical(water, c.pop, mix(c.pop, rgb(0x0A4241), 0.55f)));
    const Band<24> waves(water.x, water.right(), water.y, [&](float x) {
        // 21.6 radians across the width make about 3.4 waves, each 6 high. The sway shifts their
        // phase, so they rock to and fro rather than run one way.
        return water.top() + 6 * std::sin(21.6f * (x - water.x) / water.w + 3 * look::sway(0.9f));
    });
    waves.drawCrest(p, 15, mix(c.pop, white, 0.75f));
    for (int i = 0; i < 5; ++i) {
        // Keeps each foot at least 70 from either side of the pool.
        const Vec2 foot{pool.x + 70 + look::scatter(i, pool.w - 140), pool.y + 30};
        drawKelp(p, foot, 360 + look::scatter(i, 300, 1), 26, i, look::leafLip.alpha(0.28f));
    }
    for (int i = 0; i < 9; ++i)
        p.ring(look::scatter(i, water.grown(-40)) + Vec2{8 * look::sway(1.4f, i), 0}, 7 + look::scatter(i, 9, 2), 3,
               white.alpha(0.35f));
}

void drawRim(Painter& p, Rect pool, const look::Palette& c) {
    const Color rock = mix(c.shaded(), look::ink2, 0.4f);
    for (int i = 0; i < 12; ++i) {
        // Odd stones go left and even ones right, each a twelfth of the height above the last, so
        // the two sides are staggered and stones on one side are a sixth apart.
        const Vec2 at{i % 2 ? pool.x - 30 : pool.right() + 30, pool.y + pool.h * (static_cast<float>(i) + 0.5f) / 12};
        const Color stone = mix(rock, c.field, 0.15f + look::scatter(i, 0.3f));
        look::lipBox(p, Rect::centred(at, {48, 90 + look::scatter(i, 70, 1)}), 24, look::lit(stone), stone,
                     look::shaded(rock), 8);
    }
    // Shell and coral come last, to sit on top of the upper stones at the two corners.
    p.picture("spiral-shell", Vec2{pool.right() - 10, pool.top() + 36}, 88);
    p.picture("coral", Vec2{pool.x + 14, pool.top() + 62}, 116);
}

}  // namespace Tovani::Game::Casual::VuzeZudiro
