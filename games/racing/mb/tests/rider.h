#pragma once
#include "app/play/virtual_player.h"
#include "games/racing/mb/game_manager.h"

namespace Tovani::Game::Racing::MB {

/// One frame with one thumb: on the throttle, and from a little before each wall until high enough on the balloon.
/// The phone is tilted to keep the bike level with the ground.
inline void rideReaching(app::VirtualPlayer& player, float early) {
    constexpr float late = 1;
    const GameManager& game = player.the<GameManager>();
    const Crossing& next = game.ahead();
    const float left = next.wallFoot.x - game.player->place().x;
    const Vec2 pace = game.player->velocity();
    const float rise = std::max(pace.y, 0.0f), apex = game.player->place().y + rise * rise / 24 - next.wall().top();
    const bool highEnough = left < 0.8f * pace.x && apex > 4.5f;
    const bool hangs = left < 2 && pace.x < 3 && apex > 2;
    const bool swinging = next.wallHeight > 0 && left < early && left > late && !highEnough && !hangs;
    if (swinging) player.lift(0), player.touch(player.inWorld(mix(game.player->place(), next.balloon, 0.7f)), 1);
    else player.lift(1), player.touch(player.at(*game.throttle), 0);
    const float lean = game.player->object().angle() - game.track.slopeAt(game.player->place().x + 2);
    player.tilt({std::clamp(lean / 60, -0.5f, 0.5f), 0});
    player.frame();
}

inline void ride(app::VirtualPlayer& player) { rideReaching(player, 12.5f); }

/// Rides on, leaning back until the bike is on its head.
inline void somersault(app::VirtualPlayer& player) {
    ride(player);
    player.tilt({-1, 0});
    player.wait(0.2);
}

}  // namespace Tovani::Game::Racing::MB
