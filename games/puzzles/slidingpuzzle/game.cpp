#include "games/puzzles/slidingpuzzle/bathroom.h"
#include "games/puzzles/slidingpuzzle/manager.h"

namespace Tovani::Game::SlidingPuzzle {

// A new phone goes on after the pictures that the account has finished.
static void takeLevel(GameUser& merged, const GameUser&, const GameUser&) {
    merged.level = std::max(merged.level, merged.best_level);
}

static const auto game = GamePlay("SlidingPuzzle", "bath")
                             .board<SlidingPuzzleManager>()
                             .painted(drawBathroom)
                             .record({.mergeAnswer = takeLevel});

}  // namespace Tovani::Game::SlidingPuzzle
