#pragma once
#include "games/puzzles/diamondclassic/board.h"

/// Power-ups and lightning.
namespace Tovani::Game::DiamondClassic::Editor {

void empower(Board& board, Jewel& jewel, Power power);
void PowerProcess(Board& board, const Jewel& jewel);  ///< fires what it holds
void cellprocess(Board& board, Index cell);           ///< opens the overlays beside it
/// The colour bomb's sweep, a jewel every 0.3 s. It holds the input, and in arcade play the clock.
void DestroyAllType(Board& board, int type);
/// Strikes an overlay, else a cell with layers, else a jewel below the star piece.
void LightingRandomPoint(Board& board);
void addLighting(Board& board);

}  // namespace Tovani::Game::DiamondClassic::Editor
