#pragma once
#include "engine/core/math.h"

namespace Tovani::Game {

inline engine::Vec2 nearestBetween(engine::Vec2 from, engine::Vec2 to, engine::Vec2 point) {
    const engine::Vec2 way = to - from;
    return from + way * engine::clamp01(dot(point - from, way) / std::max(way.lengthSquared(), 1e-9f));
}

/// Turns back what moves against a surface with this normal. False: it was moving away already.
inline bool rebound(engine::Vec2& velocity, engine::Vec2 normal, float bounciness = 1) {
    const float into = -dot(velocity, normal);
    if (into <= 0) return false;
    velocity += normal * into * (1 + bounciness);
    return true;
}

}  // namespace Tovani::Game
