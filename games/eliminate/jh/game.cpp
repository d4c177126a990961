#include "games/eliminate/jh/play.h"

namespace Tovani::Game::Eliminate::JH {

static const auto game = GamePlay("JH", "weightless").world<Play>();

}  // namespace Tovani::Game::Eliminate::JH
