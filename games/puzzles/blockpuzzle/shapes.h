#pragma once
#include <string>

#include "games/puzzles/blockpuzzle/theme.h"
#include "platform/kit/grid.h"

namespace Tovani::Game::BlockPuzzle {

enum class GameMode : uint8_t { classic, plus, bomb, hexa, timer };

/// The template of a shape. Cells are (column, row), rows downwards, counted from its anchor cell.
struct Block {
    std::string name;
    std::vector<Index> objectBlocksids;
    BlockColorName thisBlockColorName;
    int blockProbability = 1;
};

inline constexpr size_t classicShapes = 19;  ///< the first of the square board's list

std::span<const Block> squareBlocks();
std::span<const Block> hexBlocks();
std::span<const Block> helpBlocks();

}  // namespace Tovani::Game::BlockPuzzle
