#pragma once
#include "platform/kit/grid_layout.h"

namespace Tovani::Game {

/// The middle of a board whose lowest button lies `reach` below it: higher than usual where the phone covers its place.
inline float raisedMiddle(float usual, float reach) { return std::max(usual, freeRoom(24).y + reach); }

/// A board of a fixed height in the room below the HUD: it shrinks on a short screen, and of what a tall one has to
/// spare, `shareAbove` lies above it. `margin` stays free below.
struct BoardFit {
    float scale, spare;
    float top;  ///< of the board, from the screen's middle

    BoardFit(float height, float shareAbove, float margin = 48) {
        const engine::Rect free = freeRoom(margin);
        scale = std::min(1.0f, free.h / height);
        spare = free.h - height * scale;
        top = free.top() - spare * shareAbove;
    }

    /// For a child of something that fills the screen, whose (0, 0) is `belowTop` of its own units down the board.
    engine::Object& place(engine::Object& board, float belowTop) const {
        return board.anchored({0.5f, 0.5f}).at(0, top - belowTop * scale).scaled(scale);
    }
};

}  // namespace Tovani::Game
