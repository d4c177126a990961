/*
 * Lets a virtual player play the rocket game: play taps when the tests' pilot would, judged on the
 * run as foreseen rather than as it stands, and dive taps to bring a lingering run to its end.
 */
#include "app/play/game_player.h"
#include "games/racing/bbr/flight.h"
#include "games/racing/bbr/tests/pilot.h"

namespace Tovani::Game::Racing::BBR {

static void play(app::VirtualPlayer& player) {
    const PlayManager& run = player.the<Flight>().rules;
    if (run.state != GameState::playing) return;
    const auto fly = [](PlayManager& later, float seconds) { later.advance(seconds); };
    if (!wantsTap(player.foreseen(run, fly))) return;
    player.tapAt({540, 1500});
    player.wait(0.25);
}

// Left alone, the rocket may hover on a breeze for ever.
static void dive(app::VirtualPlayer& player) {
    if (std::fabs(player.the<Flight>().rules.player.angle) > 105) player.tapAt({540, 1500});
}

static const app::GamePlayer gamePlayer{"BBR", {.play = play, .giveUp = dive}};

}  // namespace Tovani::Game::Racing::BBR
