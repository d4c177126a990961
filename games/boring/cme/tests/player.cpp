/*
 * Plays the game by itself: it predicts where the ball is heading and drags a fence across its
 * path when the ball nears the edge or the game waits for one.
 */
#include "app/play/game_player.h"
#include "games/boring/cme/game_controller.h"

namespace Tovani::Game::Boring::CME {

using namespace engine;

static void fenceAhead(app::VirtualPlayer& player) {
    const auto& game = player.the<GameController>();
    const PlayerController& ball = game.meadow->player;
    const Vec2 heading = ball.velocity.normalized(),
               ahead = ball.at + ball.velocity * (0.25f + player.late()) + heading * 0.8f;
    const bool urgent = game.waitsForFence() || !Rect{-1.9f, -2.2f, 3.8f, 4.8f}.contains(ahead);
    // A negative product means the ball is heading back towards the middle.
    if (!urgent || dot(heading, ahead) < 0) return;
    Vec2 across = heading.perpendicular().rotated(dice().range(-12.0f, 12.0f)) * 0.8f;
    // The drag starts at the upper end, away from the strip where presses are refused.
    if (across.y > 0) across = -across;
    player.drag({player.inWorld(ahead - across), player.inWorld(ahead + across)}, 0.15);
    player.waitFor([&] { return dot(ball.velocity, heading) < 0; }, 0.6);
}

static const app::GamePlayer gamePlayer{"CME", {.play = fenceAhead}};

}  // namespace Tovani::Game::Boring::CME
