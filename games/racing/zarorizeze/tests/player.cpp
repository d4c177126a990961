/*
 * Lets the virtual player play this game through real touches. Each call makes at most one tap,
 * and shouldTurn decides on it when the player is careful.
 */
#include "app/play/game_player.h"
#include "games/racing/zarorizeze/orbit.h"
#include "games/racing/zarorizeze/tests/pilot.h"

namespace Tovani::Game::ZarorIzeze {

static void fly(app::VirtualPlayer& player, bool careful) {
    const GameController& game = player.the<Orbit>().game;
    if (!game.isGameStarted) player.wait(1);
    const auto advance = [](GameController& later, float) { later.advance(); };
    // Without care the ship is only started and then never turned, so sooner or later a missile
    // may end the run.
    if (game.isGameStarted && (!careful || game.isGameFinished || !shouldTurn(player.foreseen(game, advance), 15)))
        return;
    player.touch(player.middle());
    player.frame();
    player.lift();
    player.settle();
}

static const app::GamePlayer gamePlayer{
    "ZarorIzeze",
    {.play = [](auto& player) { fly(player, true); }, .giveUp = [](auto& player) { fly(player, false); }}};

}  // namespace Tovani::Game::ZarorIzeze
