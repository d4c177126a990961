/*
 * Taps by the pilot's rule, applied to a copy of the descent that is moved on by the player's
 * delay. The pause after a tap lets the swing finish.
 */
#include "app/play/game_player.h"
#include "games/agile/esd/game_manager.h"
#include "games/agile/esd/tests/pilot.h"

namespace Tovani::Game::Agile::ESD {

static void play(app::VirtualPlayer& player) {
    const Descent& descent = player.the<ESDGameManager>().descent;
    player.wait(1.5);
    for (;; player.frame())
        if (shouldTap(player.foreseen(descent, [](Descent& later, float) { later.advance(); }), 9)) {
            player.tapAt(player.middle());
            player.wait(0.3);
        }
}

static const app::GamePlayer gamePlayer{"ESD", {.play = play}};

}  // namespace Tovani::Game::Agile::ESD
