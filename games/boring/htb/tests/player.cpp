#include "app/play/game_player.h"
#include "games/boring/htb/game_manager.h"

namespace Tovani::Game::Boring::HTB {

using namespace engine;

// A short slope towards the middle, whenever the ball falls freely; a flatter one where it is low.
static void laySlope(app::VirtualPlayer& player) {
    const River& river = player.the<GameManager>().river;
    const Ball& ball = river.player;
    if (ball.at.y - river.viewY > 1 || ball.velocity.y > -1.6f) return;
    if (!river.blocks.empty() && ball.at.y > river.blocks.back().at.y - 0.4f) return;
    const Vec2 below = ball.at + ball.velocity * 0.3f - Vec2{0, 0.7f},
               half{below.x > 0 ? -0.7f : 0.7f, ball.at.y < river.viewY - 1 ? -0.1f : -0.2f};
    player.drag({player.inWorld(below - half), player.inWorld(below + half)}, 0.2);
    player.wait(0.4);
}

static const app::GamePlayer gamePlayer{"HTB", {.play = laySlope}};

}  // namespace Tovani::Game::Boring::HTB
