/*
 * Registers an automatic player for the game, which waits until the pilot calls a leap safe,
 * allowing for the player's lateness, and then taps.
 */
#include "app/play/game_player.h"
#include "games/casual/circleleap/game_manager.h"
#include "games/casual/circleleap/tests/pilot.h"

namespace Tovani::Game::Casual::CircleLeap {

static void play(app::VirtualPlayer& player) {
    Climb& run = player.the<GameManager>().run();
    player.wait(0.8);
    if (player.waitFor([&] { return safeToLeap(run, player.late()); })) player.tapAt(player.middle());
}

static const app::GamePlayer gamePlayer{"CircleLeap", {.play = play}};

}  // namespace Tovani::Game::Casual::CircleLeap
