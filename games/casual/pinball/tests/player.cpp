/*
 * Plays by looking ahead: the rules are run on without touches, and both sides are pressed when a
 * ball is about to reach the flippers. While the game still waits, it presses at once to get it
 * going.
 */
#include "app/play/game_player.h"
#include "games/casual/pinball/game_manager.h"

namespace Tovani::Game::Casual::Pinball {

// Flips both claws just before a pearl comes down on one.
static void play(app::VirtualPlayer& player) {
    // Looks 0.06 s further along a straight line. A ball at y -1.5 falling at 6 will be at -1.86,
    // under the limit of -1.8, and counts if it is near the middle.
    const auto coming = [](const Ball& ball) {
        const Vec2 soon = ball.at + ball.velocity * 0.06f;
        return ball.velocity.y < 0.3f && soon.y < -1.8f && std::fabs(soon.x) < 1.25f;
    };
    const Rules& rules = player.the<GameManager>().run();
    const auto roll = [](Rules& later, float seconds) { later.advance(seconds, {}); };
    if (!rules.waiting && std::ranges::none_of(player.foreseen(rules, roll).listBalls, coming)) return;
    player.touch({250, 1500}, 0), player.touch({830, 1500}, 1);
    player.wait(0.2);
    player.letGo();
    player.wait(0.1);
}

static const app::GamePlayer gamePlayer{"Pinball", {.play = play}};

}  // namespace Tovani::Game::Casual::Pinball
