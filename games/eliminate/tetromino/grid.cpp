#include "games/eliminate/tetromino/grid.h"

#include <algorithm>

namespace Tovani::Game::Eliminate::TT {

std::vector<Index> covered(Index anchor, const std::vector<Index>& piece) {
    std::vector<Index> cells = piece;
    for (auto& cell : cells) cell = {anchor.x + cell.x, anchor.y + cell.y};
    return cells;
}

bool Grid::checkIsHasSpace(Index anchor, const std::vector<Index>& piece) const {
    return std::ranges::all_of(covered(anchor, piece), [&](Index cell) { return contains(cell) && !at(cell); });
}

void Grid::place(Index anchor, const Piece& piece) {
    for (Index cell : covered(anchor, piece.cells)) at(cell) = piece.color;
}

std::vector<int> Grid::fullRows() const {
    std::vector<int> rows;
    for (int y = 0; y < side; ++y) {
        auto first = cells.begin() + y * side;
        if (std::all_of(first, first + side, [](auto& cell) { return cell.has_value(); }))
            rows.push_back(y - static_cast<int>(rows.size()));
    }
    return rows;
}

void Grid::removeRow(int row) {
    std::move(cells.begin() + (row + 1) * side, cells.end(), cells.begin() + row * side);
    std::fill(cells.end() - side, cells.end(), Cell{});
}

std::vector<Index> Grid::checkIsLive(const std::vector<Piece>& pieces) const {
    for (int y = -4; y < side; ++y)
        for (int x = -4; x < side; ++x)
            for (auto& piece : pieces)
                if (checkIsHasSpace({x, y}, piece.cells)) return covered({x, y}, piece.cells);
    return {};
}

}  // namespace Tovani::Game::Eliminate::TT
