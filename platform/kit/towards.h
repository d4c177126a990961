#pragma once
#include "engine/core/math.h"

namespace Tovani::Game {

/// At most `step` nearer to `to`, and exactly there in the end.
inline engine::Vec2 moveTowards(engine::Vec2 from, engine::Vec2 to, float step) {
    const float left = distance(from, to);
    return left <= step ? to : from + (to - from) * (step / left);
}
inline float moveTowards(float from, float to, float step) { return from + std::clamp(to - from, -step, step); }

}  // namespace Tovani::Game
