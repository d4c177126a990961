/*
 * Plays the game automatically: a static object registers the move function under the game's name.
 * A move picks the lowest obstacle in a band above the bubble, or goes back to the protector's
 * place and waits if there is none.
 */
#include "app/play/game_player.h"
#include "games/boring/bp/game_manager.h"

namespace Tovani::Game::Boring::BP {

// The lowest piece over the bubble is pushed aside, from its inner side outwards.
static void pushAside(app::VirtualPlayer& player) {
    const Obstacle* lowest = nullptr;
    for (const Obstacle* obstacle : engine::stage().all<Obstacle>()) {
        const Vec2 at = obstacle->object().position().xy();
        if (at.y > 4 || at.y < bubblePlace.y || std::fabs(at.x) > 1.6f) continue;
        if (!lowest || at.y < lowest->object().position().y) lowest = obstacle;
    }
    if (!lowest) {
        player.touch(player.inWorld(protectorPlace));
        return player.wait(0.1);
    }
    // Aims where the piece will be once the player's lag has passed, not where it is now.
    const Vec2 at = lowest->object().position().xy() + lowest->body->velocity() * player.late();
    const float side = at.x > 0 ? 1 : -1;
    player.touch(player.inWorld(at - Vec2{side * 0.9f, 0}));
    player.wait(0.15);
    player.touch(player.inWorld({side * 1.6f, at.y - 0.3f}));
    player.wait(0.2);
}

static const app::GamePlayer gamePlayer{"BP", {.play = pushAside}};

}  // namespace Tovani::Game::Boring::BP
