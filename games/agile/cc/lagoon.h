#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::CC {

/// Still water in the evening, with reeds on the far shore.
void drawLagoon(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::CC
