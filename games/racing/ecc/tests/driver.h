/*
 * Chooses a steering of -1, 0 or 1 by trying seven turns on a copy of the player's car, 0.9 s
 * ahead in steps of 0.1 s. The size of a turn is how many seconds it lasts, its sign the
 * direction.
 */
#pragma once
#include "games/racing/ecc/rules.h"

namespace Tovani::Game::Racing::ECC {

/// Tries a few turns in the mind, and takes the one that keeps clear of trouble and leads to something to collect.
inline float bestSteering(const ECCGameController& run) {
    float best = 0, bestWorth = -1e9f;
    for (float turning : {0.0f, -0.2f, 0.2f, -0.5f, 0.5f, -0.9f, 0.9f}) {
        ECCCar me = run.playerObject;
        const float direction = turning > 0 ? 1 : turning < 0 ? -1 : 0;
        float worth = 0, nearestItem = 14;
        for (float t = 0.1f; t < 0.95f; t += 0.1f) {
            me.Rotate(t <= std::fabs(turning) + 0.01f ? direction : 0, 0.1f, 0);
            me.position += me.heading() * (me.speed * 0.1f);
            const auto fear = [&](Vec2 place, float within) {
                // Near dangers weigh more: one unit too close costs 8.8 at 0.1 s, but 2.4 at 0.9
                // s.
                worth -= 8 * std::max(0.0f, within - distance(me.position, place)) * (1.2f - t);
            };
            for (const ECCObstacle& one : run.obstacles) fear(one.at.position, one.radius + 1.5f);
            for (const ECCCar& car : run.chasers) fear(car.position + car.heading() * (car.speed * t), 2.8f);
            for (const ECCItem& item : run.items)
                nearestItem = std::min(nearestItem, distance(me.position, item.at.position) + t);
        }
        // Items farther than 14 don't count, and shorter turns win between equals.
        worth -= nearestItem + std::fabs(turning);
        if (worth > bestWorth) best = direction, bestWorth = worth;
    }
    return best;
}

}  // namespace Tovani::Game::Racing::ECC
