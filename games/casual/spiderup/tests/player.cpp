#include "app/play/game_player.h"
#include "app/play/swing_player.h"

namespace Tovani::Game::Casual::SpiderUp {

static const app::GamePlayer gamePlayer{"SpiderUp", {.play = app::swingOn, .giveUp = app::dropOff}};

}  // namespace Tovani::Game::Casual::SpiderUp
