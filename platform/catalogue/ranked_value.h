#pragma once
#include "platform/catalogue/game_spec.h"

namespace Tovani::Game {

/// What a game's board ranks: where less is better its best, also if the farm's tree judges something else.
inline Name rankedValue(const GameSpec& game) {
    return game.gameOver.lowerIsBetter ? game.bests()[0].best : game.farmValue();
}

}  // namespace Tovani::Game
