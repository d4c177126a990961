#pragma once
#include "engine/core/math.h"
#include "engine/data/json.h"

namespace Tovani::Game {

/// To a thousandth, as level files hold numbers.
inline engine::Json thousandths(float value) { return std::round(static_cast<double>(value) * 1000) / 1000 + 0.0; }
inline engine::Json toJson(engine::Vec2 point) {
    return engine::Json::List{thousandths(point.x), thousandths(point.y)};
}
inline engine::Vec2 toPoint(const engine::Json& pair) { return {pair[0].toFloat(), pair[1].toFloat()}; }

}  // namespace Tovani::Game
