#include "app/play/game_player.h"
#include "games/boring/fr/game_manager.h"

namespace Tovani::Game::Boring::FR {

using namespace engine;

static void steer(app::VirtualPlayer& player, bool towards) {
    const Climb& climb = player.the<GameManager>().climb;
    if (!climb.start) return player.tapAt(player.middle());
    const float apex = climb.ball.y + std::pow(std::max(0.0f, climb.velocity), 2.0f) / 19.62f;
    float x = 0;
    for (const Platform& platform : climb.platforms)
        if (platform.at.y < apex) x = towards ? platform.at.x : platform.at.x > 0 ? -2.6f : 2.6f;
    player.touch({player.inWorld(Vec2{climb.ball.x + std::clamp(x - climb.ball.x, -0.5f, 0.5f), 0}).x, 1500});
}

static const app::GamePlayer gamePlayer{
    "FR", {.play = [](auto& player) { steer(player, true); }, .giveUp = [](auto& player) { steer(player, false); }}};

}  // namespace Tovani::Game::Boring::FR
