#pragma once
#include <optional>
#include <vector>

#include "games/eliminate/tetromino/pieces.h"

namespace Tovani::Game::Eliminate::TT {

struct TetrominoBlock {
    TetrominoBlockType blockType;
};
using TetrominoTiled = std::optional<TetrominoBlock>;  ///< a cell, empty or filled

/// The 10 x 10 cells; (0, 0) is the lower left one.
class Grid {
public:
    static constexpr int side = 10;

    TetrominoTiled& at(Index cell) { return map[cell]; }
    const TetrominoTiled& at(Index cell) const { return map[cell]; }
    bool contains(Index cell) const { return map.contains(cell); }

    bool checkIsHasSpace(Index anchor, const std::vector<Index>& piece) const;

    /// Each full row's index once the full ones below it are gone: to be removed in this order.
    std::vector<int> fullRows() const;
    void removeRow(int row);  ///< all above come down by one

    /// Where one of the pieces fits: the lowest place, then the leftmost. Empty when nothing does.
    std::vector<Index> getSpaces(const std::vector<TetrominoBlockDrag>& pieces) const;

private:
    CellGrid<TetrominoTiled> map{side, side};
};

constexpr int pointsFor(int rows) { return 5 * rows * rows; }

}  // namespace Tovani::Game::Eliminate::TT
