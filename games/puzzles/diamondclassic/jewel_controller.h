#pragma once
#include "games/puzzles/diamondclassic/board.h"

/// Matching. Nothing looks at the whole board: each jewel that lands, is swapped or is freed looks for the runs
/// through its own cell.
namespace Tovani::Game::DiamondClassic::JewelController {

/// The run of three or more that a jewel of this type would be in, or nothing. The cell itself isn't looked at.
Run RowChecker(const Board& board, int type, Index cell);
Run ColumnChecker(const Board& board, int type, Index cell);

void JewelProcessing(Board& board, Jewel& jewel);  ///< a frame later
/// It leaves the grid at once, acts and scores after 0.2 s, and is gone after 0.7 s. The star piece stays.
void Destroying(Board& board, Jewel& jewel);

}  // namespace Tovani::Game::DiamondClassic::JewelController
