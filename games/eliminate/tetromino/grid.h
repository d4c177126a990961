#pragma once
#include <optional>
#include <vector>

#include "games/eliminate/tetromino/pieces.h"

namespace Tovani::Game::Eliminate::TT {

/// The 10 x 10 cells; (0, 0) is the lower left one.
class Grid {
public:
    static constexpr int side = 10;
    using Cell = std::optional<TetrominoBlockType>;

    Cell& at(Index cell) { return cells[cell]; }
    const Cell& at(Index cell) const { return cells[cell]; }
    bool contains(Index cell) const { return cells.contains(cell); }

    bool checkIsHasSpace(Index anchor, const std::vector<Index>& piece) const;
    void place(Index anchor, const Piece& piece);

    /// Each full row's index once the full ones below it are gone: to be removed in this order.
    std::vector<int> fullRows() const;
    void removeRow(int row);  ///< all above come down by one

    /// Where one of the pieces fits: the lowest place, then the leftmost. Empty when nothing does.
    std::vector<Index> checkIsLive(const std::vector<Piece>& pieces) const;

private:
    CellGrid<Cell> cells{side, side};
};

constexpr int pointsFor(int rows) { return 5 * rows * rows; }

}  // namespace Tovani::Game::Eliminate::TT
