/*
 * Plays the game unaided: about every 0.15 s it asks bestSteering() about a foreseen state of the
 * run, in which the direction now held goes on, and holds the matching half of the screen.
 */
#include "app/play/game_player.h"
#include "games/racing/ecc/chase.h"
#include "games/racing/ecc/tests/driver.h"

namespace Tovani::Game::Racing::ECC {

static void play(app::VirtualPlayer& player) {
    const ECCGameController& run = player.the<Chase>().run;
    for (float held = 0;; player.settle()) {
        const auto drive = [held](ECCGameController& later, float seconds) { later.advance(seconds, held); };
        held = run.startDelay > 0 ? 0 : bestSteering(player.foreseen(run, drive));
        player.holdHalf(static_cast<int>(held));
        player.wait(0.15 - player.late());
    }
}

static const app::GamePlayer gamePlayer{"ECC", {.play = play}};

}  // namespace Tovani::Game::Racing::ECC
