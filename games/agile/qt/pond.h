#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::QT {

/// The whole screen: a far shore with a bridge under willows, deep water with carp, and reeds close to the eye.
void drawPond(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::QT
