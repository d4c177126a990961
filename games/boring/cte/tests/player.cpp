/*
 * Plays by touch alone: each frame it picks the first ball that will still be above the catching
 * height after the input delay and touches just below that height at its x, or stays put without
 * one.
 */
#include "app/play/game_player.h"
#include "games/boring/cte/game_manager.h"

namespace Tovani::Game::Boring::CTE {

using namespace engine;

static void catchEggs(app::VirtualPlayer& player) {
    const Barn& barn = player.the<GameManager>().barn;
    for (float x = barn.player.x;; player.frame()) {
        const auto next = std::ranges::find_if(
            barn.balls, [&](const Ball& ball) { return ball.at.y - ball.speed * player.late() > catcherHeight; });
        if (next != barn.balls.end()) x = next->at.x;
        player.touch(player.inWorld(Vec2{x, catcherHeight - 1}));
    }
}

static const app::GamePlayer gamePlayer{"CTE", {.play = catchEggs}};

}  // namespace Tovani::Game::Boring::CTE
