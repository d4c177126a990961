/*
 * Sets up the "Tetromino" game during static initialisation, with TetrominoManager as its board.
 */
#include "games/eliminate/tetromino/tetromino_manager.h"

namespace Tovani::Game::Eliminate::TT {

static const auto game = GamePlay("Tetromino", "bubbly", look::Backdrop::Plain).board<TetrominoManager>();

}  // namespace Tovani::Game::Eliminate::TT
