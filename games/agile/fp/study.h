#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::FP {

/// The owl's study: a round window, and books and a clock on the cabinet, which stands before the wall.
void drawStudy(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::FP
