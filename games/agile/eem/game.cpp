/*
 * Registers Field as the board of the play "EEM" during static initialisation.
 */
#include "games/agile/eem/field.h"

namespace Tovani::Game::Agile::EEM {

static const auto game = GamePlay("EEM", "sneaky").board<Field>();

}  // namespace Tovani::Game::Agile::EEM
