/*
 * Decides for an automatic player whether the next hop must change direction to keep a way down
 * open.
 */
#pragma once
#include "games/agile/vuz/rules.h"

namespace Tovani::Game::Agile::VUZ {

inline bool mustTurn(VUZPlayerController& ball) {
    // In mid-air this is the landing cube, so the answer concerns the hop after it.
    const Place from = ball.target();
    const VUZTheTerrian& cube = ball.spawner.at(from);
    return cube.safe() && !ball.spawner.leadsOn(from.below(ball.direction, cube.reach()));
}

}  // namespace Tovani::Game::Agile::VUZ
