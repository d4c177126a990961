/*
 * Static initialisation ties the JH entry to its GameManager scene.
 */
#include "games/eliminate/jh/game_manager.h"

namespace Tovani::Game::Eliminate::JH {

static const auto game = GamePlay("JH", "weightless").world<GameManager>();

}  // namespace Tovani::Game::Eliminate::JH
