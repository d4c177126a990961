/*
 * Registers LC with a plain backdrop and Play as its world.
 */
#include "games/agile/lc/play.h"

namespace Tovani::Game::Agile::LC {

static const auto game = GamePlay("LC", "jungle", look::Backdrop::Plain).world<Play>();

}
