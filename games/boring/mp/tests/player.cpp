#include "app/play/game_player.h"
#include "games/boring/mp/game_manager.h"

namespace Tovani::Game::Boring::MP {

using namespace engine;

// Points to where the ball will reach the arc.
static void guard(app::VirtualPlayer& player) {
    const auto& ball = player.the<GameManager>().pool.Ball;
    if (!ball || ball->velocity == Vec2{}) return;
    Vec2 at = ball->at;
    do at += ball->velocity.normalized() * 0.1f;
    while (distance(at, SpawnPoint) < 2.25f);
    player.touch(player.inWorld(at));
}

static const app::GamePlayer gamePlayer{"MP", {.play = guard}};

}  // namespace Tovani::Game::Boring::MP
