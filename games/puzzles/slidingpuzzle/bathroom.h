#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::SlidingPuzzle {

/// A tiled wall over a tub full of foam, from which bubbles rise.
void drawBathroom(engine::Painter& p, engine::Rect all, const look::Palette& c);

}  // namespace Tovani::Game::SlidingPuzzle
