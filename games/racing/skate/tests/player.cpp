#include "app/play/game_player.h"
#include "games/racing/skate/play.h"
#include "games/racing/skate/tests/pilot.h"

namespace Tovani::Game::Racing::SS {

static void play(app::VirtualPlayer& player) {
    const GameController& run = player.the<Play>().run;
    if (run.gameState == GameState::Prepare) player.wait(1.5);
    for (bool holds = true;; player.wait(0.1)) {
        const auto ride = [holds](PlayerManager& later, float seconds) { later.move(holds, seconds); };
        holds = run.gameState == GameState::Prepare || shouldHold(run.slope, player.foreseen(run.player, ride));
        if (holds) player.touch({800, 1400});
        else player.lift();
    }
}

static const app::GamePlayer gamePlayer{"Skate", {.play = play}};

}  // namespace Tovani::Game::Racing::SS
