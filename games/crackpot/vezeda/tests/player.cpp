/*
 * Registers Vezeda as a game player whose play function is `app::playFlight`.
 */
#include "app/play/flight_player.h"
#include "app/play/game_player.h"

namespace Tovani::Game::Vezeda {

static const app::GamePlayer gamePlayer{"Vezeda", {.play = app::playFlight}};

}  // namespace Tovani::Game::Vezeda
