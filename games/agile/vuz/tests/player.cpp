/*
 * Plays the hillside game by itself, tapping to begin a waiting first run and whenever the pilot
 * finds the current direction closed.
 */
#include "app/play/game_player.h"
#include "games/agile/vuz/game_manager.h"
#include "games/agile/vuz/tests/pilot.h"

namespace Tovani::Game::Agile::VUZ {

static void play(app::VirtualPlayer& player) {
    auto& game = player.the<VUZGameManager>();
    if (!game.waits() && !mustTurn(game.ball)) return;
    player.tapAt(player.middle());
}

static const app::GamePlayer gamePlayer{"VUZ", {.play = play}};

}  // namespace Tovani::Game::Agile::VUZ
