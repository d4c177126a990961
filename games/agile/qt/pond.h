#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::QT {

/// A pond from above: sunlit water between its grassy bank and large leaves close to the eye.
void drawPond(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::QT
