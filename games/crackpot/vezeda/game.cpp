/*
 * Builds the game's static entry, with Garden as home and board.
 */
#include "games/crackpot/vezeda/garden.h"

namespace Tovani::Game::Vezeda {

static const auto game = GamePlay("Vezeda", "lanterns", look::Backdrop::Plain).home<Garden>().board<Garden>();

}  // namespace Tovani::Game::Vezeda
