/*
 * Registers the falling-brick game, with GameController as its board and drawGrove as its painted
 * surroundings.
 */
#include "games/eliminate/r2048/game_controller.h"
#include "games/eliminate/r2048/grove.h"

namespace Tovani::Game::Eliminate::R2048 {

static const auto game = GamePlay("R2048", "bossa", look::Backdrop::Plain).board<GameController>().painted(drawGrove);

}  // namespace Tovani::Game::Eliminate::R2048
