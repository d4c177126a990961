/*
 * Registers the game at start-up, with GameManager as its world.
 */
#include "games/racing/mb/game_manager.h"

namespace Tovani::Game::Racing::MB {

static const auto game = GamePlay("MB", "gravel", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::Racing::MB
