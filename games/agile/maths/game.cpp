/*
 * Sets up "Maths" with Field as its board and drawDesk as its backdrop.
 */
#include "games/agile/maths/desk.h"
#include "games/agile/maths/field.h"

namespace Tovani::Game::Agile::MG {

static const auto game = GamePlay("Maths", "desk").board<Field>().painted(drawDesk);

}  // namespace Tovani::Game::Agile::MG
