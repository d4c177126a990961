/*
 * Sets up Duroz100 with Lawn as its board and drawWoodland as its painter.
 */
#include "games/casual/duroz100/lawn.h"
#include "games/casual/duroz100/woodland.h"

namespace Tovani::Game::Casual::Duroz100 {

static const auto game = GamePlay("Duroz100", "listening").board<Lawn>().painted(drawWoodland);

}  // namespace Tovani::Game::Casual::Duroz100
