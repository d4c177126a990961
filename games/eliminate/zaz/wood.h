#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game::Eliminate::ZAZ {

float boardHeight();  ///< of its middle, on the screen

/// The wood at night, behind everything.
void drawWood(engine::Painter& p, engine::Rect screen, const look::Palette& palette);
void drawMossBed(engine::Painter& p, engine::Rect board, const look::Palette& palette);

}  // namespace Tovani::Game::Eliminate::ZAZ
