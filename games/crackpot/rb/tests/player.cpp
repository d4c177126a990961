/*
 * Registers playFlight as the way to play "RB".
 */
#include "app/play/flight_player.h"
#include "app/play/game_player.h"

namespace Tovani::Game::Crackpot::RB {

static const app::GamePlayer gamePlayer{"RB", {.play = app::playFlight}};

}  // namespace Tovani::Game::Crackpot::RB
