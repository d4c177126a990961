/*
 * Sets up "BBR" with Flight as its world.
 */
#include "games/racing/bbr/flight.h"

namespace Tovani::Game::Racing::BBR {

static const auto game = GamePlay("BBR", "countdown", look::Backdrop::Plain).world<Flight>();

}  // namespace Tovani::Game::Racing::BBR
