#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game {

/// A fence's boards with round heads, as high as the `row`; one begins every `pitch` from its left edge.
inline void drawPickets(engine::Painter& p, engine::Rect row, float width, float pitch, const engine::Paint& paint) {
    for (float x = row.x; x < row.right(); x += pitch)
        p.roundBox({x, row.y, width, row.h}, {width / 2, width / 2, 0, 0}, paint);
}

}  // namespace Tovani::Game
