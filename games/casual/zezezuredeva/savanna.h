#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Casual::ZezezuRedeva {

/// A wide plain under a low sun, with flat-topped trees and tall grass.
void drawSavanna(engine::Painter& p, engine::Rect all, const look::Palette& c);

}  // namespace Tovani::Game::Casual::ZezezuRedeva
