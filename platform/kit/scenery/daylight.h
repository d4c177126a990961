#pragma once
#include "engine/core/color.h"
#include "engine/core/math.h"

namespace Tovani::Game {

/// What tints a landscape as the day goes on: noon, afternoon, sunset, dusk, and noon again. Pale, so that the play
/// stays as clear as it was.
inline engine::Color daylight(float hours) {
    using engine::rgb;
    constexpr engine::Color lights[]{engine::white, rgb(0xFFF0C4), rgb(0xFFD2C4), rgb(0xC9CCFF)};
    const float whole = std::floor(std::max(0.0f, hours));
    const size_t now = static_cast<size_t>(whole);
    return mix(lights[now % 4], lights[(now + 1) % 4], engine::smoothstep(0.6f, 1, hours - whole));
}

}  // namespace Tovani::Game
