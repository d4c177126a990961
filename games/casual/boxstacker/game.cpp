/*
 * Builds one static GamePlay that ties the name BoxStacker to GameController as its world.
 */
#include "games/casual/boxstacker/game_controller.h"

namespace Tovani::Game::Casual::BoxStacker {

static const auto game = GamePlay("BoxStacker", "tuba").world<GameController>();

}  // namespace Tovani::Game::Casual::BoxStacker
