#include "games/eliminate/snake/play.h"

namespace Tovani::Game::Eliminate::SS {

static const auto game = GamePlay("Snake", "marching").world<Play>();

}  // namespace Tovani::Game::Eliminate::SS
