#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Casual::JumpGame {

constexpr float rowTop = -300;  ///< where the blocks' tops are on the field
constexpr engine::Color hot = engine::rgb(0xF4512F), cold = engine::rgb(0x35A7F5);

/// `travelled`: screen units that the row has slid. `heat`: 0 while the face is cold, 1 while it is hot.
void drawKitchen(engine::Painter& p, engine::Rect all, const look::Palette& c, float travelled, float heat);
void drawIce(engine::Painter& p, engine::Vec2 top, float width);
void drawStove(engine::Painter& p, engine::Vec2 top, float width);

}  // namespace Tovani::Game::Casual::JumpGame
