/*
 * Ties Field to the name MemoryPuzzle through one static object.
 */
#include "games/puzzles/memorypuzzle/field.h"

namespace Tovani::Game::MemoryPuzzle {

static const auto game = GamePlay("MemoryPuzzle", "ukulele", look::Backdrop::Plain).board<Field>();

}  // namespace Tovani::Game::MemoryPuzzle
