#include "games/agile/tower/play.h"

namespace Tovani::Game::Agile::TT {

// The level is the larger one by itself; on a new phone its challenge comes along.
static void keepChallenge(GameUser& merged, const GameUser& answer, const GameUser& current) {
    if (rungOf(levelsOf(answer)) > rungOf(levelsOf(current)))
        merged.set("CurrentChallengeIndex", answer["CurrentChallengeIndex"]);
}

static const auto game =
    GamePlay("Tower", "breakfast", look::Backdrop::Plain).world<Play>().record({.mergeAnswer = keepChallenge});

}  // namespace Tovani::Game::Agile::TT
