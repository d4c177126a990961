/*
 * Sets up CM as a GamePlay with GameManager as its world.
 */
#include "games/boring/cm/game_manager.h"

namespace Tovani::Game::Boring::CM {

static const auto game = GamePlay("CM", "attic", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Boring::CM
