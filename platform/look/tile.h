#pragma once
#include <functional>

#include "engine/draw/painter.h"

namespace look {

/// Cells of a grid that melt into one soft shape: walls, ground, a piece's shadow.
struct TileManager {
    static constexpr float Radius = 0.25f;  ///< of a cell's side
    /// Whether the cell so many to the right and up is solid; (0, 0) is the tile itself.
    using IsActive = std::function<bool(int right, int up)>;

    /// A solid tile rounds the corners that no neighbour touches; a hole fills those where three neighbours meet.
    explicit TileManager(const IsActive& solid);
    bool isActive;
    engine::Corners corners;  ///< 1 or 0 each

    /// Holes are drawn too, in the same paint. It should be opaque, since tiles lap over by a pixel.
    void draw(engine::Painter& p, engine::Rect cell, const engine::Paint& paint, float radius = Radius) const;
};

}  // namespace look
