/*
 * Sets up the game as a static object with Field as its board.
 */
#include "games/agile/stick/field.h"

namespace Tovani::Game::Agile::SH {

static const auto game = GamePlay("Stick", "outback", look::Backdrop::Plain).board<Field>();

}  // namespace Tovani::Game::Agile::SH
