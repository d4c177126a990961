#pragma once
#include "engine/core/math.h"

namespace Tovani::Game {

/// Turns back what moves against a surface with this normal. False: it was moving away already.
inline bool rebound(engine::Vec2& velocity, engine::Vec2 normal, float bounciness = 1) {
    const float into = -dot(velocity, normal);
    if (into <= 0) return false;
    velocity += normal * into * (1 + bounciness);
    return true;
}

}  // namespace Tovani::Game
