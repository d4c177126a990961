/*
 * Defines the game's entry at static initialisation, with Play as its world.
 */
#include "games/boring/cl/play.h"

namespace Tovani::Game::Boring::CL {

static const auto game = GamePlay("CL", "calypso", look::Backdrop::Plain).world<Play>();

}  // namespace Tovani::Game::Boring::CL
