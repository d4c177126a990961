/*
 * Registers match30 with Field as its board and drawGrove to paint its surroundings.
 */
#include "games/casual/match30/field.h"
#include "games/casual/match30/grove.h"

namespace Tovani::Game::Casual::match30 {

static const auto game = GamePlay("match30", "night-zither", look::Backdrop::Plain).board<Field>().painted(drawGrove);

}  // namespace Tovani::Game::Casual::match30
