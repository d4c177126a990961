/*
 * Draws the snake pieces from a few strokes: straight bars, and quarter circles repeated by
 * turning the painter. Body and skin share these strokes, so a stripe follows the body at a
 * smaller width. The callers set the place, the angle and the scale beforehand; `drawPiece` does
 * so itself and paints body, skin and face in that order.
 */
#include "games/brain/ls/snakes.h"

#include "platform/look/scenery.h"

namespace Tovani::Game::Brain::LS {

using namespace engine;

namespace {

constexpr float girth = 0.3f;

/// Calls `part` for each quarter circle of a block, upright being the one from the top to the right.
template <class Part>
void eachSegment(Painter& p, LoopBlockType type, Part part) {
    // Point_3 is made of two quarters, top to right and top to left, which overlap at the top.
    // Ends and straight blocks have none.
    const int count = type == Point_2_Dir_4 ? 1 : type == Point_3 ? 2 : type == Point_4 ? 4 : 0;
    for (int i = 0; i < count; ++i) {
        p.push(Vec2{}, 90.0f * i);
        part();
        p.pop();
    }
}

void strokeBlock(Painter& p, LoopBlockType type, float width, Color color) {
    // A little longer than the cell, so that no seam shows.
    if (type == Point_1) p.rect({-width / 2, 0, width, 0.51f}, color);
    if (type == Point_2_Dir_2) p.rect({-width / 2, -0.51f, width, 1.02f}, color);
    // The centre is the cell's corner, so 180 to 270 degrees leads from the middle of the top edge
    // to the middle of the right one.
    eachSegment(p, type, [&] { p.arc({0.5f, 0.5f}, 0.5f, width, 179, 271, color, false); });
}

void drawHead(Painter& p, Color color) { p.ellipse({0, -0.02f}, {0.28f, 0.3f}, color); }

}  // namespace

void drawBody(Painter& p, LoopBlockType type, Color color) {
    strokeBlock(p, type, girth, color);
    if (type == Point_1) drawHead(p, color);
}

void drawSkin(Painter& p, LoopBlockType type, int skinID, Color color) {
    const Color light = mix(color, look::paper, 0.5f);
    const auto mark = [&](Vec2 at, float degrees) {
        if (skinID == 0) p.circle(at, 0.06f, light);
        if (skinID != 1) return;
        // Turned to point along the radius, so that a band crosses the curve at a right angle.
        const Vec2 across = Vec2{0.075f, 0}.rotated(degrees);
        p.line(at - across, at + across, 0.06f, light);
    };
    if (skinID == 2) strokeBlock(p, type, 0.07f, light);
    // The stripe of skin 2 starts in the middle of the cell, so the head is painted again to cover
    // it.
    if (type == Point_1) mark({0, 0.37f}, 0), drawHead(p, color);
    if (type == Point_2_Dir_2)
        for (float y : {-0.33f, 0.0f, 0.33f}) mark({0, y}, 0);
    eachSegment(p, type, [&] {
        for (float degrees : {197.0f, 225.0f, 253.0f})
            if (type == Point_2_Dir_4 || degrees == 225)
                mark(Vec2{0.5f, 0.5f} + Vec2{0.5f, 0}.rotated(degrees), degrees);
    });
}

void drawFace(Painter& p, bool awake) {
    for (float side : {-1.0f, 1.0f}) {
        const Vec2 eye{side * 0.12f, 0.02f};
        p.circle({side * 0.18f, -0.12f}, 0.045f, rgb(0xFFBDC6, 0.7f));
        if (awake) {
            p.circle(eye, 0.088f, white);
            p.circle(eye - Vec2{0, 0.015f}, 0.05f, look::ink);
            // One prong of the tongue for each side, starting where the stem drawn below ends.
            p.line({0, -0.36f}, {side * 0.035f, -0.41f - 0.02f * look::sway(9)}, 0.03f, look::berry);
        } else {
            p.arc(eye + Vec2{0, 0.02f}, 0.06f, 0.035f, 195, 345, look::ink);
        }
    }
    if (!awake) return p.circle({0, -0.17f}, 0.028f + 0.008f * look::sway(2), look::ink);
    p.line({0, -0.2f}, {0, -0.36f}, 0.04f, look::berry);
    p.arc({0, -0.11f}, 0.09f, 0.035f, 205, 335, look::ink);
}

void drawCoupling(Painter& p, int side) {
    // Drawn at the right edge and turned back a quarter for each side: side 2 gives -180, the left
    // edge.
    p.push(Vec2{}, -90.0f * side);
    p.roundBox({0.41f, -0.185f, 0.1f, 0.37f}, 0.04f, look::sunLip);
    p.roundBox({0.41f, -0.185f, 0.065f, 0.37f}, 0.03f, look::sun);
    p.pop();
}

void drawPiece(Painter& p, LoopBlockType type, int skinID, Color color, float cell) {
    p.push(Vec2{}, 0, {cell, cell});
    drawBody(p, type, color);
    drawSkin(p, type, skinID, color);
    if (type == Point_1) drawFace(p, true);
    p.pop();
}

}  // namespace Tovani::Game::Brain::LS
