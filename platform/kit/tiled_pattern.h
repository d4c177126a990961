#pragma once
#include "engine/core/math.h"

namespace Tovani::Game {

/// Calls `place` with the middle of each tile of a pattern that covers the box; four tiles meet at the origin.
template <class Place>
void gridTile(engine::Rect box, engine::Vec2 tile, Place place) {
    for (float y = std::floor(box.y / tile.y); y * tile.y < box.top(); ++y)
        for (float x = std::floor(box.x / tile.x); x * tile.x < box.right(); ++x)
            place(engine::Vec2{x + 0.5f, y + 0.5f} * tile);
}

}  // namespace Tovani::Game
