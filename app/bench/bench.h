#pragma once
#include <span>

#include "platform/catalogue/game_spec.h"

namespace app {

/// Measures the engine against its budgets; 1 when one is broken.
int bench();

/// The games' frame times while their own players play; 1 when one is too slow or fails.
int benchGames(std::span<const Tovani::Game::GameSpec* const> games);

/// Sets a monkey of 10,000 touches on each game, once for each seed from 1 on; 1 when one finds a fault.
int benchMonkeys(std::span<const Tovani::Game::GameSpec* const> games, int seeds);

}  // namespace app
