/*
 * Registers Field as the board of "BX" during static initialisation.
 */
#include "games/defence/bx/field.h"

namespace Tovani::Game::Defence::BX {

static const auto game = GamePlay("BX", "rosebed", look::Backdrop::Plain).board<Field>();

}  // namespace Tovani::Game::Defence::BX
