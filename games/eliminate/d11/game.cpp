/*
 * Declares the D11 game as a static object, joining its board controller to the painted garden.
 */
#include "games/eliminate/d11/game_controller.h"
#include "games/eliminate/d11/garden.h"

namespace Tovani::Game::Eliminate::D11 {

static const auto game =
    GamePlay("D11", "clarinet", look::Backdrop::Plain).board<Rud11_GameController>().painted(drawGarden);

}  // namespace Tovani::Game::Eliminate::D11
