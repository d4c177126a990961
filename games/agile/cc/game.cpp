/*
 * Registers CC with Field as its board and drawLagoon as its backdrop.
 */
#include "games/agile/cc/field.h"
#include "games/agile/cc/lagoon.h"

namespace Tovani::Game::Agile::CC {

static const auto game = GamePlay("CC", "lagoon").board<Field>().painted(drawLagoon);

}  // namespace Tovani::Game::Agile::CC
