#include "app/play/game_player.h"
#include "games/boring/cte/game_manager.h"

namespace Tovani::Game::Boring::CTE {

using namespace engine;

static void catchEggs(app::VirtualPlayer& player) {
    const Barn& barn = player.the<GameManager>().barn;
    const float way = barn.balls.empty() ? 0 : barn.balls.front().at.x - barn.player.x;
    player.touch(player.inWorld(Vec2{barn.player.x + std::clamp(way, -0.2f, 0.2f), catcherHeight - 1}));
}

static const app::GamePlayer gamePlayer{"CTE", {.play = catchEggs}};

}  // namespace Tovani::Game::Boring::CTE
