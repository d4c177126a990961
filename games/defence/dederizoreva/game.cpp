#include "games/defence/dederizoreva/game_manager.h"

namespace Tovani::Game::DederIzoreva {

static const auto game = GamePlay("DederIzoreva", "watch", look::Backdrop::Plain).world<GameManager>();

}  // namespace Tovani::Game::DederIzoreva
