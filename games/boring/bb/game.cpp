/*
 * Registers BB with GameManager as its world, and gives each filled game-over report the action 1.
 */
#include "games/boring/bb/game_manager.h"

namespace Tovani::Game::Boring::BB {

static void countAsBest(Game::GameOver& report) { report.action = 1; }  // in a challenge too

static const auto game =
    GamePlay("BB", "schoolyard", look::Backdrop::Plain).world<GameManager>().record({.fillGameOver = countAsBest});

}  // namespace Tovani::Game::Boring::BB
