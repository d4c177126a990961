#pragma once
#include "platform/kit/bricks/brick_scene.h"

namespace Tovani::Game::Eliminate::R2048 {

constexpr engine::Vec2 podPitch{180, 168};
// On the screen:
constexpr engine::Rect crate = engine::Rect::centred({0, -250}, podPitch* engine::Vec2{5, 7});
constexpr engine::Vec2 nextBrickPoint{0, crate.top() + 150};

/// The cocoa grove with its branch and the empty crate.
void drawGrove(engine::Painter& p, engine::Rect screen, const look::Palette& palette);
void drawPod(engine::Painter& p, const Brick& brick);

}  // namespace Tovani::Game::Eliminate::R2048
