/*
 * Paints the kitchen behind the tower and the pancakes it is built of, in the small units of the
 * game's world. drawKitchen() fills the visible part of the wall, lets tiles, windows and shelves
 * pass with the height of the view, and adds the table while its foot is near. drawPancake() is
 * called for a single block and takes its colours and marks from the floor, so a pancake keeps its
 * look from frame to frame.
 */
#include "games/agile/tower/kitchen.h"

#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Agile::TT {

using namespace engine;

namespace {

void drawWindow(Painter& p, Vec2 at, const look::Palette& palette) {
    const Rect glass = Rect::centred(at, {1.7f, 2.2f});
    p.roundBox(glass.grown(0.13f), {0.98f, 0.98f, 0.1f, 0.1f}, white);
    p.roundBox(glass, {0.85f, 0.85f, 0.05f, 0.05f},
               Paint::vertical(glass, mix(palette.pop, white, 0.55f), look::paper));
    p.circle(at + Vec2{0.38f, 0.45f}, 0.27f, look::sunLight);
    // The cloud is drawn in far larger units, so it is scaled down: 180 becomes 0.9, which fits a
    // pane 1.7 wide.
    p.push(at + Vec2{-0.25f + 0.1f * look::sway(0.4f), -0.5f}, 0, {0.005f, 0.005f});
    look::drawCloud(p, {}, 180, white);
    p.pop();
    p.line(at - Vec2{0, 1.1f}, at + Vec2{0, 1.1f}, 0.08f, white);
    p.line(at - Vec2{0.85f, 0}, at + Vec2{0.85f, 0}, 0.08f, white);
    p.roundBox(Rect::centred(at - Vec2{0, 1.25f}, {2.2f, 0.16f}), 0.08f, palette.field);
}

void drawShelf(Painter& p, Vec2 at, int index, const look::Palette& palette) {
    static constexpr const char* goods[]{"teapot", "jar",         "potted-plant", "glass-of-milk",
                                         "bread",  "alarm-clock", "cheese-wedge"};
    for (int i = 0; i < 2; ++i) {
        const float x = static_cast<float>(i) * 0.9f - 0.45f;
        // Two neighbours from the list for each shelf, going round at its end: shelf 0 has the
        // teapot and the jar, shelf 3 the cheese and the teapot again. Adding 70, a multiple of 7,
        // changes no choice but keeps small negative numbers in range.
        p.picture(goods[(2 * index + i + 70) % 7], at + Vec2{x, 0.44f}, 0.8f, white.alpha(0.7f));
        p.roundBox(Rect::centred(at + Vec2{x * 1.3f, -0.15f}, {0.12f, 0.3f}), 0.05f,
                   mix(palette.field, palette.main, 0.25f));
    }
    p.roundBox(Rect::centred(at, {2, 0.16f}), 0.08f, palette.field);
}

void drawTable(Painter& p, Rect seen, const look::Palette& palette) {
    // Heights of the far and the near edge of the table top; everything is centred on the middle
    // of a full block, not on 0.
    constexpr float back = 0.25f, front = -1.25f, middle = blockWidth / 2;
    // One unit wider than the view on both sides, so its ends stay out of sight.
    const Rect cupboard{seen.x - 1, front - 5, seen.w + 2, 5};
    p.rect(cupboard, mix(palette.pop, palette.deep, 0.35f));
    for (float x : {-2.25f, 0.0f, 2.25f}) {
        p.roundBox({middle + x - 1.03f, front - 4, 2.06f, 3.35f}, 0.2f, mix(palette.pop, palette.deep, 0.12f));
        p.circle({middle + x, front - 1.05f}, 0.13f, look::sunLight);
    }
    p.rect({cupboard.x, front, cupboard.w, back - front}, look::paper);
    const Color check = palette.pop.alpha(0.25f);
    for (int i = -7; i < 7; ++i) {
        const float x = 0.6f * static_cast<float>(i);
        // The scallops are 0.6 * 1.25 = 0.75 apart, twice their radius, so they just touch along
        // the edge.
        p.circle({middle + (x + 0.3f) * 1.25f, front}, 0.375f,
                 i % 2 ? look::paper : mix(look::paper, palette.pop, 0.25f));
        // Every second stripe is filled, and its middle slides outwards towards the viewer, from
        // 1.5 to about 1.79 for i = 2, which gives the cloth its depth.
        if (i % 2 == 0)
            p.polygon({{middle + x, back},
                       {middle + x + 0.6f, back},
                       {middle + (x + 0.5f) * 1.19f, front + 0.36f},
                       {middle + (x + 0.1f) * 1.19f, front + 0.36f}},
                      check);
    }
    // These cross the stripes above; both are translucent, so the check darkens where they meet.
    for (float y : {-0.1f, -0.75f}) p.rect({cupboard.x, y, cupboard.w, 0.28f}, check);
    p.ellipse({middle - 0.08f, -0.45f}, {2, 0.5f}, palette.deep.alpha(0.18f));
    p.ellipse({middle, -0.36f}, {1.9f, 0.46f}, look::sand);
    p.ellipse({middle, -0.27f}, {1.9f, 0.44f}, white);
    p.ellipse({middle, -0.25f}, {1.45f, 0.27f}, look::line);
    p.picture("honey-pot", Vec2{middle + 2.6f, 0.2f}, 1.2f);
    p.picture("strawberry", Vec2{middle + 1.45f, -0.25f}, 0.55f);
    p.picture("blueberries", Vec2{middle - 1.5f, -0.25f}, 0.55f);
}

}  // namespace

void drawKitchen(Painter& p, Rect seen, const look::Palette& palette) {
    const Rect wall = seen.grown(0.3f);
    p.rect(wall, Paint::vertical(wall, mix(palette.sky, palette.pop, 0.3f), mix(palette.sky, palette.pop, 0.08f)));
    // The wall follows the camera by 0.45 of its way and so seems farther off than the tower.
    // Tiles, windows and shelves share this value, or they would slide over each other.
    const float moved = (CameraManager::initialPosition - seen.centre().y) * 0.45f;
    eachPassing(wall.y, wall.top(), moved, 0.7f, [&](int row, float y) {
        p.rect({wall.x, y, wall.w, 0.04f}, white.alpha(0.3f));
        // Joints are 1.4 apart and shifted by half of that, 0.7, from row to row, as in a brick
        // wall.
        for (float x = wall.x + (row % 2 ? 0.4f : 1.1f); x < wall.right(); x += 1.4f)
            p.rect({x, y + 0.04f, 0.04f, 0.66f}, white.alpha(0.3f));
    });
    // A window's frame reaches 4.83 above y, so the search begins 6 below the view; otherwise it
    // would vanish while its upper part is still seen.
    eachPassing(wall.y - 6, wall.top() - 1, moved, 4.2f, [&](int n, float y) {
        // Nothing hangs below the first window, where the table stands.
        if (n < 0) return;
        const float side = n % 2 ? -2.25f : 2.25f;
        drawWindow(p, {blockWidth / 2 + side, y + 3.6f}, palette);
        drawShelf(p, {blockWidth / 2 - side, y + 3.7f}, n, palette);
    });
    // The table and what is on it stay below 1, so higher up there is nothing to draw.
    if (seen.y < 1) drawTable(p, seen, palette);
}

void drawPancake(Painter& p, const Block& block, float syrup, const look::Palette& palette) {
    // A sliver is still drawn 0.03 wide, which leaves the crust, 0.02 narrower, a width above
    // zero. Corners never exceed half the width.
    const float width = std::max(block.width, 0.03f), corner = std::min(0.2f, width / 2);
    const Rect box{block.x, block.y() - blockHeight / 2, width, blockHeight};
    const Color crust = block.floor % 2 ? mix(palette.main, look::sunLip, 0.65f) : palette.main;
    const Color amber = mix(look::sunLip, palette.deep, 0.28f);
    p.roundBox(box, corner, mix(crust, palette.deep, 0.4f));
    // Leaves 0.07 of the darker box free as a burnt lower edge.
    const Rect dough{box.x, box.y + 0.07f, width, box.h - 0.07f};
    p.roundBox(dough, corner,
               Paint::linear({box.x, 0}, mix(look::sunLight, crust, 0.35f), {box.right(), 0},
                             mix(look::sunLight, look::paper, block.floor % 2 ? 0.55f : 0.2f)));
    const Rect top{box.x + 0.01f, box.top() - 0.2f, width - 0.02f, 0.2f};
    p.roundBox(top, {corner, corner, corner / 5, corner / 5}, Paint::vertical(top, look::lit(crust), crust));
    // One mark for each half unit that fits: a width of 1.2 has two, one of 0.45 or less none. The
    // floor goes into the scatter, so neighbouring pancakes differ.
    for (int i = 0; 0.5f * static_cast<float>(i) + 0.45f < width; ++i) {
        const float x = box.x + 0.2f + 0.5f * static_cast<float>(i) + look::scatter(i + 5 * block.floor, 0.15f);
        p.ellipse({x + 0.08f, box.y + 0.18f}, {0.04f, 0.025f}, crust.alpha(0.5f));
        // Two of three places get a drip, shifted from floor to floor; it lengthens as syrup
        // grows.
        if (syrup > 0 && (i + block.floor) % 3)
            p.line({x, top.y + 0.06f}, {x, top.y - syrup * (0.08f + look::scatter(i + block.floor, 0.35f, 1))}, 0.14f,
                   amber);
    }
    // The band ends 0.14 inside both edges, so under a width of 0.28 its ends would cross.
    if (syrup > 0 && width > 0.3f)
        p.line({box.x + 0.14f, top.y + 0.1f}, {box.right() - 0.14f, top.y + 0.1f}, 0.2f * syrup, amber);
}

}  // namespace Tovani::Game::Agile::TT
