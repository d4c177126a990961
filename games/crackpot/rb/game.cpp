/*
 * Builds the game's static entry, with Desert as home and board.
 */
#include "games/crackpot/rb/desert.h"

namespace Tovani::Game::Crackpot::RB {

static const auto game = GamePlay("RB", "charge", look::Backdrop::Plain).home<Desert>().board<Desert>();

}  // namespace Tovani::Game::Crackpot::RB
