/*
 * Plays LC automatically, one jump per call: it finds a launch, touches the ball, pulls for 18
 * frames, lets go and waits for the landing. If no launch is found, it returns without touching
 * the screen.
 */
#include "app/play/game_player.h"
#include "games/agile/lc/play.h"
#include "games/agile/lc/tests/aim.h"

namespace Tovani::Game::Agile::LC {

static void play(app::VirtualPlayer& player) {
    const GameController& game = player.the<Play>().climb();
    player.wait(0.1);
    constexpr int framesToAim = 18;
    // Turned from seconds into frames, so that the trial also counts this delay before its launch.
    const int late = static_cast<int>(player.late() * 60);
    const auto impulse = findLaunch(game, framesToAim + late, 1.4f);  // a little higher than it must be
    if (!impulse) return;
    player.touch(player.inWorld(game.player.at));
    for (int frame = 0; frame < framesToAim; ++frame) {
        player.frame();
        player.touch(player.inWorld(game.player.at - *impulse / powerful));
    }
    player.lift();
    player.settle();
    player.wait(0.1);
    player.waitFor([&] { return game.player.resting; }, 2);
}

static const app::GamePlayer gamePlayer{"LC", {.play = play}};

}  // namespace Tovani::Game::Agile::LC
