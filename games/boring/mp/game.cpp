/*
 * Registers "MP" during static initialisation, with GameManager as its world.
 */
#include "games/boring/mp/game_manager.h"

namespace Tovani::Game::Boring::MP {

static const auto game = GamePlay("MP", "surf", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Boring::MP
