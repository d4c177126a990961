#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::CS {

/// Dark water between two walls of coral, and the sea bed with the clam that the run starts from.
void drawReef(engine::Painter& p, engine::Rect seen, const look::Palette& palette);
/// Its bell has the radius 1. `trailing`: how far the tentacles stream behind, 0 to 1.
void drawJelly(engine::Painter& p, int skin, engine::Color color, float trailing = 0);

}  // namespace Tovani::Game::Agile::CS
