#pragma once
#include <set>
#include <string>

#include "platform/kit/grid.h"

/// Square tiles that join at their sides; nothing here knows the engine. Rows count downwards.
namespace Tovani::Game {

/// The steps through the sides 0 to 3: right, bottom, left, top.
inline constexpr Index sideSteps[]{{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
constexpr int oppositeSide(int side) { return (side + 2) % 4; }

/// A bit for each open side.
using Openings = int;
constexpr bool opensTo(Openings openings, int side) { return openings >> side & 1; }
/// Negative quarters turn the other way.
constexpr Openings turnedClockwise(Openings openings, int quarters) {
    quarters &= 3;
    return (openings << quarters | openings >> (4 - quarters)) & 15;
}

/// The same for boards that differ only by turning and mirroring. The lowest four bits of a cell are its openings.
inline std::string shapeKey(CellGrid<int> board) {
    std::set<std::string> views;
    for (int view = 0; view < 8; ++view) {
        // Two mirrors in turn, along the diagonal and left to right, go through all eight.
        const bool diagonal = view % 2 == 0;
        CellGrid<int> next(diagonal ? board.height() : board.width(), diagonal ? board.width() : board.height());
        std::string text = std::to_string(next.width());
        for (Index cell : next.cells()) {
            const int old = board[diagonal ? Index{cell.y, cell.x} : Index{next.width() - 1 - cell.x, cell.y}];
            next[cell] = old & ~15;
            for (int side = 0; side < 4; ++side) next[cell] |= opensTo(old, side) << (((diagonal ? 1 : 2) - side) & 3);
            text += ' ' + std::to_string(next[cell]);
        }
        views.insert(text);
        board = next;
    }
    return *views.begin();
}

}  // namespace Tovani::Game
