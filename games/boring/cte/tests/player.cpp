#include "app/play/game_player.h"
#include "games/boring/cte/game_manager.h"

namespace Tovani::Game::Boring::CTE {

using namespace engine;

static void catchEggs(app::VirtualPlayer& player) {
    const Barn& barn = player.the<GameManager>().barn;
    for (float x = barn.player.x;; player.frame()) {
        if (!barn.balls.empty()) x += std::clamp(barn.balls.front().at.x - x, -0.2f, 0.2f);
        player.touch(player.inWorld(Vec2{x, catcherHeight - 1}));
    }
}

static const app::GamePlayer gamePlayer{"CTE", {.play = catchEggs}};

}  // namespace Tovani::Game::Boring::CTE
