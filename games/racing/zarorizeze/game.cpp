/*
 * Registers the game, with InitManager as its home, Orbit as its board and drawSpace as its
 * painter.
 */
#include "games/racing/zarorizeze/orbit.h"
#include "games/racing/zarorizeze/space.h"

namespace Tovani::Game::ZarorIzeze {

static const auto gamePlay = GamePlay("ZarorIzeze", "orbit").home<InitManager>().board<Orbit>().painted(drawSpace);

}  // namespace Tovani::Game::ZarorIzeze
