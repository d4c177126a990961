/*
 * Registers Field, with drawShop as its scenery, as game CR.
 */
#include "games/agile/cr/field.h"
#include "games/agile/cr/shop.h"

namespace Tovani::Game::Agile::CR {

static const auto game = GamePlay("CR", "sugary").board<Field>().painted(drawShop);

}  // namespace Tovani::Game::Agile::CR
