#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game {

/// A bird so far off that it is one line, in screen units. `beat` is −1 with its wings down and 1 with them up.
inline void drawFarBird(engine::Painter& p, engine::Vec2 at, float wing, float beat, engine::Color color) {
    const engine::Vec2 elbow = engine::Vec2{0.5f, 0.33f + 0.12f * beat} * wing,
                       tip = engine::Vec2{1, 0.15f + 0.28f * beat} * wing, left{-1, 1};
    const engine::Vec2 line[]{at + tip * left, at + elbow * left, at, at + elbow, at + tip};
    p.line(line, 6, color);
}

}  // namespace Tovani::Game
