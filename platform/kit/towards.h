#pragma once
#include "engine/core/math.h"

namespace Tovani::Game {

using engine::moveTowards;  // of numbers

/// At most `step` nearer to `to`, and exactly there in the end.
inline engine::Vec2 moveTowards(engine::Vec2 from, engine::Vec2 to, float step) {
    const float left = distance(from, to);
    return left <= step ? to : from + (to - from) * (step / left);
}

}  // namespace Tovani::Game
