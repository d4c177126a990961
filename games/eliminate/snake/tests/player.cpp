#include "app/play/game_player.h"
#include "games/eliminate/snake/game_controller.h"

namespace Tovani::Game::Eliminate::SS {

// Steers for the next beans ahead.
static void play(app::VirtualPlayer& player) {
    const engine::Vec2 head = player.the<GameController>().snake().mainBall();
    engine::Vec2 aim{head.x, head.y + 100};
    for (const BallItem* beans : engine::stage().all<BallItem>())
        if (const auto place = beans->object().position().xy(); place.y > head.y && place.y < aim.y) aim = place;
    const engine::Vec2 finger{player.middle().x, 1500};
    const float way = player.inWorld(aim).x - player.inWorld(head).x;
    player.drag({finger, finger + engine::Vec2{std::clamp(way, -200.0f, 200.0f), 0}}, 0.15);
}

static const app::GamePlayer gamePlayer{"Snake", {.play = play}};

}  // namespace Tovani::Game::Eliminate::SS
