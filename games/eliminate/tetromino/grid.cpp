/*
 * Tests where pieces fit, finds full rows and closes the gaps they leave.
 */
#include "games/eliminate/tetromino/grid.h"

namespace Tovani::Game::Eliminate::TT {

bool Grid::checkIsHasSpace(Index anchor, const std::vector<Index>& piece) const {
    return map.fits(anchor, piece, [](const TetrominoTiled& cell) { return !cell; });
}

std::vector<int> Grid::fullRows() const {
    std::vector<int> rows;
    for (int y = 0; y < side; ++y) {
        int filled = 0;
        while (filled < side && at({filled, y})) ++filled;
        // Rows 2 and 5 give 2 and 4, as removing row 2 brings row 5 down.
        if (filled == side) rows.push_back(y - static_cast<int>(rows.size()));
    }
    return rows;
}

// Copies each cell from the one above, so cells() must visit a row before the row over it. The top
// row becomes empty.
void Grid::removeRow(int row) {
    for (Index cell : map.cells())
        if (cell.y >= row) at(cell) = cell.y + 1 < side ? at({cell.x, cell.y + 1}) : TetrominoTiled{};
}

std::vector<Index> Grid::getSpaces(const std::vector<TetrominoBlockDrag>& pieces) const {
    // Anchors may be negative, since a piece's cells can lie away from its anchor: O at (-1, -1)
    // covers (0, 0) to (1, 1).
    for (int y = -4; y < side; ++y)
        for (int x = -4; x < side; ++x)
            for (auto& piece : pieces)
                if (checkIsHasSpace({x, y}, piece.listTetromino)) return covered({x, y}, piece.listTetromino);
    return {};
}

}  // namespace Tovani::Game::Eliminate::TT
