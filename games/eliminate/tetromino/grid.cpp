#include "games/eliminate/tetromino/grid.h"

namespace Tovani::Game::Eliminate::TT {

bool Grid::checkIsHasSpace(Index anchor, const std::vector<Index>& piece) const {
    return cells.fits(anchor, piece, [](const Cell& cell) { return !cell; });
}

void Grid::place(Index anchor, const Piece& piece) {
    for (Index cell : covered(anchor, piece.cells)) at(cell) = piece.color;
}

std::vector<int> Grid::fullRows() const {
    std::vector<int> rows;
    for (int y = 0; y < side; ++y) {
        int filled = 0;
        while (filled < side && at({filled, y})) ++filled;
        if (filled == side) rows.push_back(y - static_cast<int>(rows.size()));
    }
    return rows;
}

void Grid::removeRow(int row) {
    for (Index cell : cells.cells())
        if (cell.y >= row) at(cell) = cell.y + 1 < side ? at({cell.x, cell.y + 1}) : Cell{};
}

std::vector<Index> Grid::checkIsLive(const std::vector<Piece>& pieces) const {
    for (int y = -4; y < side; ++y)
        for (int x = -4; x < side; ++x)
            for (auto& piece : pieces)
                if (checkIsHasSpace({x, y}, piece.cells)) return covered({x, y}, piece.cells);
    return {};
}

}  // namespace Tovani::Game::Eliminate::TT
