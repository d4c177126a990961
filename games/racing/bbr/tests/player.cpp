#include "app/play/game_player.h"
#include "games/racing/bbr/flight.h"
#include "games/racing/bbr/tests/pilot.h"

namespace Tovani::Game::Racing::BBR {

static void play(app::VirtualPlayer& player) {
    const PlayManager& run = player.the<Flight>().rules;
    if (run.state != GameState::playing || !wantsTap(run)) return player.frame();
    player.tapAt({540, 1500});
    player.wait(0.25);
}

static const app::GamePlayer gamePlayer{"BBR", {.play = play}};

}  // namespace Tovani::Game::Racing::BBR
