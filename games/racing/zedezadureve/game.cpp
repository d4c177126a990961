/*
 * A static object registers the game, with GameManager as its world.
 */
#include "games/racing/zedezadureve/game_manager.h"

namespace Tovani::Game::ZedezaDureve {

static const auto game = GamePlay("ZedezaDureve", "carpet-road").world<GameManager>();

}  // namespace Tovani::Game::ZedezaDureve
