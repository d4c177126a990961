#pragma once
#include "games/puzzles/diamondclassic/board.h"

/// Selecting and swapping, the hint, and what happens when no move is left.
namespace Tovani::Game::DiamondClassic::Touch {

constexpr float noMoveSeconds = 2.5f;

bool ready(const Board& board);  ///< it takes a finger
/// The finger comes down on a cell, or moves over it.
void point(Board& board, Index cell, bool pressed);
void update(Board& board);

}  // namespace Tovani::Game::DiamondClassic::Touch
