/*
 * Registers the game, with `MainManager` as home and `Feast` as board.
 */
#include "games/crackpot/fd/main_manager.h"

namespace Tovani::Game::Crackpot::FD {

static const auto game = GamePlay("FD", "feast", look::Backdrop::Plain).home<MainManager>().board<Feast>();

}  // namespace Tovani::Game::Crackpot::FD
