/*
 * Plays BJ automatically: it serves if needed, waits until the forecast ball is falling below a
 * random height, and taps there with some scatter, mostly under the middle.
 */
#include "app/play/game_player.h"
#include "engine/core/random.h"
#include "games/boring/bj/game_manager.h"

namespace Tovani::Game::Boring::BJ {

using namespace engine;

static void play(app::VirtualPlayer& player) {
    const auto& game = player.the<GameManager>();
    if (game.state == GameState::idle) player.tap("发球");
    const float height = dice().range(-2.2f, 0.5f);
    BallJuggle soon;
    player.waitFor([&] {
        // A roof at 100 leaves the real roof's rebound out of the forecast.
        soon = player.foreseen(game.ball, [](auto& later, float seconds) { later.fly(seconds, 100); });
        return soon.velocity.y < -2 && soon.at.y < height;
    });
    player.tapAt(player.inWorld(soon.at + Vec2{dice().range(-0.4f, 0.4f), dice().range(-0.6f, 0.1f)}));
}

static const app::GamePlayer gamePlayer{"BJ", {.play = play}};

}  // namespace Tovani::Game::Boring::BJ
