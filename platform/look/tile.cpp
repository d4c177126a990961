/*
 * Looks at a cell's neighbours once, when the tile is made, and keeps the result by corner. draw()
 * never asks the grid again, so a changed grid needs new tiles.
 */
#include "platform/look/tile.h"

namespace look {

using engine::Vec2;

TileManager::TileManager(const IsActive& solid) : isActive(solid(0, 0)) {
    const auto corner = [&](int right, int up) -> float {
        // The diagonal neighbour is not asked: with both sides open the corner is rounded even if
        // that one is solid.
        if (isActive) return !solid(right, 0) && !solid(0, up);
        return solid(right, 0) && solid(0, up) && solid(right, up);
    };
    corners = {corner(-1, 1), corner(1, 1), corner(1, -1), corner(-1, -1)};
}

void TileManager::draw(engine::Painter& p, engine::Rect cell, const engine::Paint& paint, float radius) const {
    const float r = radius * cell.w;
    // Half a pixel on each side makes neighbours overlap, which hides seams between them.
    cell = cell.grown(p.pixel() / 2);
    const auto& [topLeft, topRight, bottomRight, bottomLeft] = corners;
    if (isActive) return p.roundBox(cell, {topLeft * r, topRight * r, bottomRight * r, bottomLeft * r}, paint);

    // The tip and six points 18 degrees apart, a quarter circle, enclose what a round corner
    // leaves out. The signs in `inwards` mirror it for each corner.
    const auto fill = [&](Vec2 tip, Vec2 inwards) {
        Vec2 outline[7]{tip};
        for (int i = 0; i < 6; ++i)
            outline[i + 1] = tip + inwards * (Vec2{r, r} - Vec2{r, 0}.rotated(18.0f * static_cast<float>(i)));
        p.polygon(outline, paint);
    };
    if (topLeft) fill({cell.x, cell.top()}, {1, -1});
    if (topRight) fill({cell.right(), cell.top()}, {-1, -1});
    if (bottomRight) fill({cell.right(), cell.y}, {-1, 1});
    if (bottomLeft) fill({cell.x, cell.y}, {1, 1});
}

}  // namespace look
