#pragma once
#include <span>

#include "platform/catalogue/game_spec.h"

namespace app {

/// Measures the engine against its budgets; 1 when one is broken.
int bench();

/// The games' frame times while their own players play; 1 when one is too slow or fails.
int benchGames(std::span<const Tovani::Game::GameSpec* const> games);

/// How long a person takes to each fruit's target, with each of so many seeds from `first` on; 1 when one is out of
/// reach.
int benchTargets(std::span<const Tovani::Game::GameSpec* const> games, int seeds, int first);

/// How loud a phone plays the games' effects, against their music, while their own players play; and what sounds at the
/// end of a run.
int benchSounds(std::span<const Tovani::Game::GameSpec* const> games);

/// Sets a monkey of 10,000 touches and a drummer on each game, once for each seed from 1 on; 1 when one finds a fault
/// or meets a target.
int benchMonkeys(std::span<const Tovani::Game::GameSpec* const> games, int seeds);

/// Taps the buttons of the platform's screens and the games', and at once again; 1 when a second tap presses another
/// button.
int benchTaps(std::span<const Tovani::Game::GameSpec* const> games);

}  // namespace app
