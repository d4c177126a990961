#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::PPK {

/// A table-tennis table on the beach, the sea behind it.
void drawSeaside(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::PPK
