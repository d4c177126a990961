/*
 * Sets up BP during static initialisation, with GameManager as its world.
 */
#include "games/boring/bp/game_manager.h"

namespace Tovani::Game::Boring::BP {

static const auto game = GamePlay("BP", "breathing", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Boring::BP
