#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::MemoryPuzzle {

/// Sky, sea and sand; the water's edge is at the height `shore`.
void drawBeach(engine::Painter& p, engine::Rect screen, float shore, const look::Palette& palette);
void drawMat(engine::Painter& p, engine::Rect mat, const look::Palette& palette);
/// Around (0, 0). Without an image it lies face down.
void drawTile(engine::Painter& p, float side, std::string_view image, const look::Palette& palette);

}  // namespace Tovani::Game::MemoryPuzzle
