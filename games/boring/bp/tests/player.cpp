#include "app/play/game_player.h"
#include "games/boring/bp/tests/shove.h"

namespace Tovani::Game::Boring::BP {

static const app::GamePlayer gamePlayer{"BP", {.play = shove}};

}  // namespace Tovani::Game::Boring::BP
