/*
 * Builds, draws and loosens one brick made of cells one unit high. The constructor moves the cells
 * into the brick's own coordinates and derives its outlines, and awake gives it a kinematic body
 * with the mass of its area. setLive later hands that body to the physics. Presses and contacts go
 * straight to the manager, which decides what they mean.
 */
#include "games/eliminate/hexagon/brick.h"

#include "engine/physics/body.h"
#include "games/eliminate/hexagon/brick_manager.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Eliminate::SH {

using namespace engine;

namespace {

constexpr float gap = 0.025f, rimWidth = 0.05f, lip = 0.11f, corner = 0.17f;
constexpr Vec2 comb[]{{1, 0}, {0.5f, 0.87f}, {-0.5f, 0.87f}, {-1, 0}, {-0.5f, -0.87f}, {0.5f, -0.87f}};

// Returns the hue from 0 up to 1, and 0 for grey, which has none. Pure blue gives 4 / 6 = 0.67;
// red 1, green 0, blue 0.5 gives -0.5, wrapped to 5.5 / 6 = 0.92.
float hueOf(Color c) {
    float high = std::max({c.r, c.g, c.b}), span = high - std::min({c.r, c.g, c.b});
    if (span <= 0) return 0;
    float sixths = high == c.r ? (c.g - c.b) / span : high == c.g ? 2 + (c.b - c.r) / span : 4 + (c.r - c.g) / span;
    return (sixths < 0 ? sixths + 6 : sixths) / 6;
}

}  // namespace

Brick::Brick(BrickManager& manager, BrickInfo info, Color color)
    : manager(manager), listCells(std::move(info.listCells)), face(color), borderColor(hsv(hueOf(color), 0.15f, 0.9f)) {
    initBrick(info.pos);
}

void Brick::initBrick(Vec2 topLeft) {
    for (auto& cell : listCells) {
        cell.pos = cell.pos - topLeft;
        // A cell's pos is its upper left corner and y grows upwards, so the box reaches down from
        // 0. A brick two rows high and 3 wide ends with y -2, w 3 and, after the loop, h 2.
        box = {0, std::min(box.y, cell.pos.y - 1), std::max(box.w, cell.pos.x + cell.size), 0};
    }
    box.h = -box.y;
    whole = Path::rounded(outline(listCells, {gap, gap, gap, gap}), corner);
    top = Path::rounded(outline(listCells, {gap + rimWidth, gap + rimWidth, gap + lip, gap + rimWidth}),
                        corner - rimWidth);
}

Vec2 Brick::middle() const {
    Vec2 sum;
    float area = 0;
    // Cells are one high, so a cell's size is also its area and its weight in the mean. One cell
    // of size 2 at the origin gives (1, -0.5).
    for (auto& cell : listCells) sum += (cell.pos + Vec2{cell.size, -1} / 2) * cell.size, area += cell.size;
    return object().world() * (sum / area);
}

void Brick::awake() {
    object().tagged("Brick");
    auto& body = object().add<Body>(Body::Kinematic);
    float area = 0;
    for (size_t i = 0; i < listCells.size();) {
        // Cells side by side are one box: nothing can catch on a seam.
        Vec2 from = listCells[i].pos;
        float width = 0;
        // Needs the cells of a row listed from left to right. Sizes 1 and 2 at x 0 and 1 become
        // one box 3 - gap wide; a cell that does not join on starts the next box.
        for (; i < listCells.size() && listCells[i].pos == from + Vec2{width, 0}; ++i) width += listCells[i].size;
        area += width;
        body.box({width - gap, 1}, from + Vec2{width, -1} / 2).friction(0.7f);
    }
    body.mass(area);
}

void Brick::setLive() {
    live = true;
    object().find<Body>()->kind(Body::Dynamic);
}

void Brick::setLightColor() {
    // The hue is read from borderColor, which keeps it; face is overwritten here.
    face = hsv(hueOf(borderColor), 0.1f, 0.9f);
    pale = true;
}

void Brick::draw(Painter& p) {
    // All are wax; the brick's own hue warms or pales it, and is the nectar in its combs.
    const float hue = hueOf(borderColor), waxHue = 0.108f + 0.028f * std::sin(hue * 6 * pi), rich = pale ? 0.4f : 1;
    p.fill(whole, hsv(waxHue - 0.04f, 0.9f * rich, 0.56f));
    p.fill(top, Paint::vertical(box, hsv(waxHue + 0.015f, 0.55f * rich, 1), hsv(waxHue, 0.86f * rich, 0.98f)));
    const Color wall = hsv(waxHue - 0.015f, 0.95f * rich, 0.9f), nectar = mix(face, hsv(hue, 0.6f * rich, 1), 0.7f);
    for (auto& cell : listCells)
        for (int i = 0; i < 3; ++i) {
            // Three combs stand 120 degrees apart round the cell's middle; the first, to the
            // right, holds the nectar.
            p.push(cell.pos + Vec2{cell.size / 2, -0.46f} + Vec2{0.17f, 0}.rotated(120.0f * i), 0, {0.145f, 0.145f});
            p.polygon(comb, i == 0 ? mix(nectar, wall, 0.3f) : wall.alpha(0.6f));
            p.pop();
        }
}

// During play the manager destroys this brick's object, so nothing of the brick is used after the
// call.
void Brick::onPress(const Touch&) { manager.onCellClick(*this); }

void Brick::onContact(const Contact& contact) { manager.playCollisionSound(contact); }

}  // namespace Tovani::Game::Eliminate::SH
