/*
 * Registers the climbing snake game, with GameController as its world.
 */
#include "games/eliminate/snake/game_controller.h"

namespace Tovani::Game::Eliminate::SS {

static const auto game = GamePlay("Snake", "marching").world<GameController>();

}  // namespace Tovani::Game::Eliminate::SS
