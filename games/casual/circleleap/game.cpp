/*
 * Builds one static GamePlay that gives CircleLeap GameManager as its world.
 */
#include "games/casual/circleleap/game_manager.h"

namespace Tovani::Game::Casual::CircleLeap {

static const auto game = GamePlay("CircleLeap", "waltz").world<GameManager>();

}  // namespace Tovani::Game::Casual::CircleLeap
