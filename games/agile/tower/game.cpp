#include "games/agile/tower/play.h"

namespace Tovani::Game::Agile::TT {

static const auto game = GamePlay("Tower", "breakfast", look::Backdrop::Plain).world<Play>();

}
