#include "app/play/game_player.h"
#include "games/defence/reriduvor/field.h"

namespace Tovani::Game::ReridUvor {

using namespace engine;

/// Five times a second: heads for the nearest imp that can still be had, and hurries when it is far round.
static void play(app::VirtualPlayer& player) {
    const ReridGameManager& run = player.the<Field>().run;
    const ReridEnemyController* next = run.nearest();
    if (next) {
        const auto fly = [](ReridPlayerController& later, float seconds) { later.advance(seconds, true, false); };
        const ReridPlayerController later = player.foreseen(run.fist, fly);
        const bool turns = later.leaves(next->at);
        if (turns || std::fabs(later.wayTo(next->at)) < 40) player.lift(), player.frame();
        if (turns) player.touch(player.middle());
        player.settle();
    }
    player.wait(0.2 - player.late());
}

static const app::GamePlayer gamePlayer{"ReridUvor", {.play = play}};

}  // namespace Tovani::Game::ReridUvor
