/*
 * Declares the wheel game, with Field as its board and drawFair() as its scenery.
 */
#include "games/agile/zo/fair.h"
#include "games/agile/zo/field.h"

namespace Tovani::Game::Agile::ZO {

static const auto game = GamePlay("ZO", "fairground").board<Field>().painted(drawFair);

}  // namespace Tovani::Game::Agile::ZO
