#include "games/puzzles/slidingpuzzle/bathroom.h"
#include "games/puzzles/slidingpuzzle/manager.h"

namespace Tovani::Game::SlidingPuzzle {

static const auto game = GamePlay("SlidingPuzzle", "bath").board<SlidingPuzzleManager>().painted(drawBathroom);

}  // namespace Tovani::Game::SlidingPuzzle
