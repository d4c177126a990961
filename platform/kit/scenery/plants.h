#pragma once
#include "platform/look/scenery.h"

namespace Tovani::Game {

/// Three blades of grass, 24 screen units high; `wind` is −1 to 1.
inline void drawTuft(engine::Painter& p, engine::Vec2 foot, engine::Color color, float wind = 0) {
    for (float lean : {-13.0f, 0.0f, 13.0f})
        p.line({foot.x + lean / 2, foot.y}, {foot.x + lean + 3 * wind, foot.y + 24}, 7, color);
}

/// A stalk that winds in the current; each `index` is out of step with the others.
inline void drawKelp(engine::Painter& p, engine::Vec2 foot, float height, float width, int index, engine::Color color) {
    engine::Vec2 stalk[9];
    for (int i = 0; i < 9; ++i) {
        const float up = static_cast<float>(i) / 8;
        stalk[i] = foot + engine::Vec2{width * std::sin(6 * up + 1.2f * look::sway(0.8f, index)), height} * up;
    }
    p.line(stalk, width, color);
}

}  // namespace Tovani::Game
