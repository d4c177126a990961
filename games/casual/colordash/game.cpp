/*
 * Registers the game at program start, with GameManager as its world.
 */
#include "games/casual/colordash/game_manager.h"

namespace Tovani::Game::Casual::ColorDash {

static const auto game = GamePlay("ColorDash", "big-top").world<GameManager>();

}  // namespace Tovani::Game::Casual::ColorDash
