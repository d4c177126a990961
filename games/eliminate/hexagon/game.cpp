/*
 * Declares the Hexagon game as a static object with BrickManager as its world.
 */
#include "games/eliminate/hexagon/brick_manager.h"

namespace Tovani::Game::Eliminate::SH {

static const auto game = GamePlay("Hexagon", "buzzing", look::Backdrop::Plain).world<BrickManager>();

}  // namespace Tovani::Game::Eliminate::SH
