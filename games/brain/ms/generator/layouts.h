#pragma once
#include "engine/core/random.h"
#include "games/brain/ms/level_map.h"

namespace Tovani::Game::Brain::MS {

inline constexpr int motifCount = 13, moverCount = 5;

/// A level built round one idea, for the usual picture and with the box on the right. `hard` is 0 to 1.
LevelMap layOut(int motif, float hard, engine::Random& random);
void addMover(LevelMap& map, int mover, float hard, engine::Random& random);

}  // namespace Tovani::Game::Brain::MS
