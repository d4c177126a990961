#pragma once
#include "games/brain/sc/rules.h"

namespace Tovani::Game::Brain::SC {

/// Whether the hand points at the nearest clock `lead` seconds from now.
inline bool aimsWell(const GameController& game, float lead = 0) {
    const ClockController* from = game.shooter();
    if (!from) return false;
    const auto& target = *std::ranges::min_element(game.clocks, {}, [=](const ClockData& clock) {
        return clock.isShootingClock ? 99 : distance(clock.position, from->position);
    });
    const Vec2 way = target.position - from->position, hand = from->ShootingDirection().rotated(from->turning() * lead);
    const float aFrame = way.length() * engine::toRadians(from->arrowRotatingSpeed) / 60;
    return dot(hand, way) > 0 && std::fabs(cross(hand, way)) < std::max(0.3f * target.radius(), 0.55f * aFrame);
}

/// Seconds in which somebody who needs a moment after each hit passes the level; none for a miss.
inline std::optional<float> playThrough(const LevelData& level) {
    engine::Random random(1);
    GameController game(random, level);
    for (int frame = 0, looked = 0; frame < 60 * 200; ++frame) {
        looked = game.shooter() ? looked + 1 : 0;
        if (looked > 20 && aimsWell(game)) game.HandleShootButton();
        game.advance(1.0f / 60);
        if (game.state == GameState::LevelCompleted) return frame / 60.0f;
    }
    return {};
}

}  // namespace Tovani::Game::Brain::SC
