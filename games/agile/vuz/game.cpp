/*
 * Sets up the game's GamePlay object with VUZGameManager as its world.
 */
#include "games/agile/vuz/game_manager.h"

namespace Tovani::Game::Agile::VUZ {

static const auto game = GamePlay("VUZ", "tumble", look::Backdrop::Plain).world<VUZGameManager>();

}  // namespace Tovani::Game::Agile::VUZ
