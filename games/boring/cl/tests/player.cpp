/*
 * Plays the game automatically by searching for a series of taps, making the first and then
 * searching again from the live state, since new rope keeps coming into view.
 */
#include "app/play/game_player.h"
#include "games/boring/cl/play.h"
#include "games/boring/cl/tests/ride.h"

namespace Tovani::Game::Boring::CL {

constexpr float inSight = 8;

static void play(app::VirtualPlayer& player) {
    const CircleMovement& circle = player.the<Play>().circle();
    player.wait(0.6);
    for (std::optional<std::vector<int>> taps;;) {
        app::playFirstTap(player, taps, Vec2{700, 1400});
        // A path with 0.25 to spare is preferred; one that barely clears the rope is taken if
        // there is no better.
        for (float spare : {0.25f, 0.0f})
            if ((taps = app::findTaps(player, Ride{&circle.myGenerator, circle.body, circle.score, inSight, spare})))
                break;
    }
}

static const app::GamePlayer gamePlayer{"CL", {.play = play}};

}  // namespace Tovani::Game::Boring::CL
