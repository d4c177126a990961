/*
 * Registers the game at program start, with Field as board and drawYard behind it.
 */
#include "games/casual/colorcatch/field.h"
#include "games/casual/colorcatch/yard.h"

namespace Tovani::Game::Casual::ColorCatch {

static const auto game = GamePlay("ColorCatch", "washday", look::Backdrop::Plain).board<Field>().painted(drawYard);

}  // namespace Tovani::Game::Casual::ColorCatch
