#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::CH {

/// A lavender garden around the maze: clipped hedges behind it, rows of lavender before it.
void drawGarden(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::CH
