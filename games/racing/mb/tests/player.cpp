/*
 * Names ride and somersault as the ways to play and give up.
 */
#include "app/play/game_player.h"
#include "games/racing/mb/tests/rider.h"

namespace Tovani::Game::Racing::MB {

static const app::GamePlayer gamePlayer{"MB", {.play = ride, .giveUp = somersault}};

}  // namespace Tovani::Game::Racing::MB
