#pragma once
#include "games/racing/skate/rules.h"

namespace Tovani::Game::Racing::SS {

/// Whether to hold the screen for the next tenth of a second, to keep to the free lane.
inline bool shouldHold(const Slope& slope, const PlayerManager& skater) {
    const float ahead = skater.movingSpeed * 0.5f;
    const float aside = slope.laneAt(skater.position.y + ahead) - skater.position.x;
    return skater.heading > engine::toDegrees(std::atan2(aside, ahead));
}

}  // namespace Tovani::Game::Racing::SS
