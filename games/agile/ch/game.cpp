/*
 * Registers Field, with drawGarden as its scenery, as game CH.
 */
#include "games/agile/ch/field.h"
#include "games/agile/ch/garden.h"

namespace Tovani::Game::Agile::CH {

static const auto game = GamePlay("CH", "sly").board<Field>().painted(drawGarden);

}  // namespace Tovani::Game::Agile::CH
