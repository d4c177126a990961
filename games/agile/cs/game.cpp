/*
 * Static initialisation ties Home and Play to the game.
 */
#include "games/agile/cs/play.h"

namespace Tovani::Game::Agile::CS {

static const auto game = GamePlay("CS", "reef", look::Backdrop::Plain).home<Home>().world<Play>();

}
