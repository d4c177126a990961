#include "app/play/game_player.h"
#include "games/racing/zarorizeze/orbit.h"
#include "games/racing/zarorizeze/tests/pilot.h"

namespace Tovani::Game::ZarorIzeze {

static void fly(app::VirtualPlayer& player, bool careful) {
    const GameController& game = player.the<Orbit>().game;
    if (!game.isGameStarted) player.wait(1);
    else if (!careful || game.isGameFinished || !shouldTurn(game, 15)) return;
    player.touch(player.middle());
    player.frame();
    player.lift();
}

static const app::GamePlayer gamePlayer{
    "ZarorIzeze",
    {.play = [](auto& player) { fly(player, true); }, .giveUp = [](auto& player) { fly(player, false); }}};

}  // namespace Tovani::Game::ZarorIzeze
