/*
 * Declares the game through one static object, with Field as its board.
 */
#include "games/casual/vuzezudiro/field.h"

namespace Tovani::Game::Casual::VuzeZudiro {

static const auto game = GamePlay("VuzeZudiro", "tidal", look::Backdrop::Plain).board<Field>();

}  // namespace Tovani::Game::Casual::VuzeZudiro
