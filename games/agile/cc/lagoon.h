#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::CC {

/// Turquoise water at sunset: palm isles and a flock far away, rushes close by.
void drawLagoon(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::CC
