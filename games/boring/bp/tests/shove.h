#pragma once
#include "app/play/virtual_player.h"
#include "games/boring/bp/game_manager.h"

namespace Tovani::Game::Boring::BP {

/// One move: from inside and below, through the lowest piece that is heading for the bubble.
inline void shove(app::VirtualPlayer& player) {
    Vec2 aim = protectorPlace;
    float lowest = 4;
    for (const Obstacle* obstacle : engine::stage().all<Obstacle>()) {
        const Vec2 at = obstacle->object().position().xy(), speed = obstacle->body->velocity();
        const float arrives = at.x + speed.x * (at.y - bubblePlace.y) / std::max(3.0f, -speed.y);
        if (at.y > lowest || at.y < bubblePlace.y || std::fabs(arrives) > 1.4f + obstacle->piece.size().x / 2) continue;
        lowest = at.y;
        aim = at + speed * (0.1f + player.late()) + Vec2{at.x > 0 ? -0.1f : 0.1f, -0.3f};
    }
    player.touch(player.inWorld(aim));
    player.wait(0.06);
}

}  // namespace Tovani::Game::Boring::BP
