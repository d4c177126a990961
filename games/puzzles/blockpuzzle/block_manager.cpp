/*
 * Lays out a square or hexagonal board and answers where shapes fit and which lines are full. The
 * constructor lists the existing cells in BlockList, and the searches walk that list instead of
 * the raw square grid. None of the queries changes the board.
 */
#include "games/puzzles/blockpuzzle/block_manager.h"

namespace Tovani::Game::BlockPuzzle {

BlockManager::BlockManager(int side, bool hexagonal)
    : TotalRows(side), TotalColumns(side), hexagonal(hexagonal), grid(side, side) {
    for (Index cell : grid.cells()) {
        // With side 9 the limit is 4: cell {4, 0} exists, {5, 0} doesn't.
        grid[cell].exists = !hexagonal || std::abs(cell.x - cell.y) <= side / 2;
        if (grid[cell].exists) BlockList.push_back(cell);
    }
}

bool BlockManager::CheckForEmptyBlocks(const Block& shape, Index anchor) const {
    return grid.fits(anchor, shape.objectBlocksids, [](const BlockData& cell) { return cell.exists && !cell.block; });
}

bool BlockManager::fitsAnywhere(const Block& shape) const {
    return std::ranges::any_of(BlockList, [&](Index anchor) { return CheckForEmptyBlocks(shape, anchor); });
}

std::vector<Line> BlockManager::fullLines() const {
    constexpr Index column1{0, 1}, column2{1, 1}, row{1, 0};
    std::vector<Line> lines;
    for (Index step : {column1, column2, row}) {
        if (step == column2 && !hexagonal) continue;
        for (Index cell : BlockList) {
            // A cell with a neighbour one step back isn't where its line begins, so each line is
            // walked once, from its end.
            if (has(cell - step)) continue;
            Line line;
            for (; has(cell) && isFilled(cell); cell = cell + step) line.push_back(cell);
            // The walk stops at a gap or past the edge; just the second means that the line is
            // full.
            if (!has(cell)) lines.push_back(std::move(line));
        }
    }
    return lines;
}

std::vector<Line> BlockManager::linesWith(const Block& shape, Index anchor) const {
    // A copy takes the shape, so that a preview leaves the real board alone.
    BlockManager tried = *this;
    for (Index cell : covered(anchor, shape.objectBlocksids)) tried.grid[cell].block = engine::white;
    return tried.fullLines();
}

}  // namespace Tovani::Game::BlockPuzzle
