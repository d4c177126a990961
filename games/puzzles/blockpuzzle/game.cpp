/*
 * Registers the puzzle under its name while statics are initialised, handing over its music,
 * board, wall painter and merge answer.
 */
#include "games/puzzles/blockpuzzle/nursery.h"
#include "games/puzzles/blockpuzzle/ui_manager.h"

namespace Tovani::Game::BlockPuzzle {

static const auto game = Game::GamePlay("BlockPuzzle", UIManager::music, look::Backdrop::Plain)
                             .board<UIManager>()
                             .painted(drawWall)
                             .record({.mergeAnswer = UIManager::mergeAnswer});

}  // namespace Tovani::Game::BlockPuzzle
