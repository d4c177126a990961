#pragma once
#include <optional>

#include "engine/core/color.h"
#include "games/puzzles/blockpuzzle/shapes.h"

namespace Tovani::Game::BlockPuzzle {

struct BlockData {
    bool exists = false;
    std::optional<engine::Color> block;  ///< the colour that fills it
};

using Line = std::vector<Index>;

/// The board: which cells there are, and what lies on them.
class BlockManager {
public:
    /// Of hexagons it has the cells whose row and column differ by at most half its side.
    BlockManager(int side, bool hexagonal);

    int TotalRows, TotalColumns;
    bool hexagonal;
    std::vector<Index> BlockList;  ///< row by row
    CellGrid<BlockData> grid;

    bool has(Index cell) const { return grid.contains(cell) && grid[cell].exists; }
    bool isFilled(Index cell) const { return grid[cell].block.has_value(); }
    bool CheckForEmptyBlocks(const Block& shape, Index anchor) const;
    bool fitsAnywhere(const Block& shape) const;
    std::vector<Line> fullLines() const;  ///< columns or diagonals first, then rows
    /// Those that would be full with the shape laid there.
    std::vector<Line> linesWith(const Block& shape, Index anchor) const;
};

}  // namespace Tovani::Game::BlockPuzzle
