/*
 * Sets up BJ during static initialisation, with GameManager as its world.
 */
#include "games/boring/bj/game_manager.h"

namespace Tovani::Game::Boring::BJ {

static const auto game = GamePlay("BJ", "circus", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Boring::BJ
