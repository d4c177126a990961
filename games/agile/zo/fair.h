#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::ZO {

/// A village fair in the evening sun: tents, strings of bulbs and pennants.
void drawFair(engine::Painter& p, engine::Rect all, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::ZO
