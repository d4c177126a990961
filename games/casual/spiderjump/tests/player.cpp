#include "app/play/game_player.h"
#include "app/play/swing_player.h"

namespace Tovani::Game::Casual::SpiderJump {

static const app::GamePlayer gamePlayer{"SpiderJump", {.play = app::swingOn, .giveUp = app::dropOff}};

}  // namespace Tovani::Game::Casual::SpiderJump
