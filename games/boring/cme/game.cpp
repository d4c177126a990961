/*
 * Sets up CME as a GamePlay with GameController as its world.
 */
#include "games/boring/cme/game_controller.h"

namespace Tovani::Game::Boring::CME {

static const auto game = GamePlay("CME", "runaway", look::Backdrop::Plain).world<GameController>();

}  // namespace Tovani::Game::Boring::CME
