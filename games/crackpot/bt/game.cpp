/*
 * Registers BT with MainMenu as its home and Toss as its board, also under the name VorlapMain.
 */
#include "games/crackpot/bt/main_menu.h"
#include "games/crackpot/bt/toss.h"

namespace Tovani::Game::Crackpot::BT {

static const auto game =
    GamePlay("BT", "pompous", look::Backdrop::Plain).home<MainMenu>().board<Toss>().board<Toss>("VorlapMain");

}  // namespace Tovani::Game::Crackpot::BT
