#pragma once
#include "games/racing/pb/rules.h"

namespace Tovani::Game::Racing::PB {

/// Where a decent pilot wants the plane: under the weakest block of the nearest row, or under a boss while nothing
/// comes down there.
inline float aim(const GameManager& game) {
    const Vec2 plane = game.player.at;
    const Block *row = nullptr, *boss = nullptr;
    for (const Block& block : game.blocks) {
        if (block.boss) boss = &block;
        else if (block.wave && block.at.y > plane.y - 0.8f && !row) row = &block;
    }
    const auto cost = [&](float x) {
        float sum = 0;
        for (const Block& block : game.blocks) {
            const float off = std::fabs(block.at.x - x) - block.side() / 2;
            const bool between = (block.at.x - x) * (block.at.x - plane.x) < 0,
                       near = block.at.y < plane.y + 0.9f + block.side() / 2;
            if (block.at.y < plane.y - 0.8f) continue;
            if (between && near) sum += 1e9f;
            if (row && block.wave == row->wave && off < 0.4f)
                sum += block.destoyable ? static_cast<float>(block.hp) : 1e8f;
            if (!row && off < 0.45f && (block.boss ? block.boss->isFalling() && block.at.y < 1.5f : block.at.y < -1))
                sum += 1000;
        }
        return sum + (boss && !row ? std::fabs(x - boss->at.x) : 0) + 0.01f * std::fabs(x - plane.x);
    };
    float best = plane.x;
    const int places = row ? 2 : 8;
    if (row) best = 0;
    for (int i = -places; i <= places; ++i)
        if (const float x = static_cast<float>(i) * (row ? 1.1f : 0.3f); cost(x) < cost(best)) best = x;
    return best;
}

/// The next frame's step of a thumb.
inline float nextX(const GameManager& game) {
    return game.player.at.x + std::clamp(aim(game) - game.player.at.x, -0.15f, 0.15f);
}

}  // namespace Tovani::Game::Racing::PB
