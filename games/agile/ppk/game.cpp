/*
 * Sets up the game with its board and its seaside backdrop.
 */
#include "games/agile/ppk/field.h"
#include "games/agile/ppk/seaside.h"

namespace Tovani::Game::Agile::PPK {

static const auto game = GamePlay("PPK", "seaside").board<Field>().painted(drawSeaside);

}  // namespace Tovani::Game::Agile::PPK
