/*
 * Declares the game, with Play as its world, during static initialisation.
 */
#include "games/agile/jp/play.h"

namespace Tovani::Game::Agile::JP {

static const auto game = GamePlay("JP", "springs", look::Backdrop::Plain).world<Play>();

}
