#include "app/play/game_player.h"
#include "games/racing/skate/play.h"
#include "games/racing/skate/tests/pilot.h"

namespace Tovani::Game::Racing::SS {

static void play(app::VirtualPlayer& player) {
    const GameController& run = player.the<Play>().run;
    if (run.gameState == GameState::Prepare) player.wait(1.5);
    for (;;) {
        if (run.gameState == GameState::Prepare || shouldHold(run)) player.touch({800, 1400});
        else player.lift();
        player.wait(0.1);
    }
}

static const app::GamePlayer gamePlayer{"Skate", {.play = play}};

}  // namespace Tovani::Game::Racing::SS
