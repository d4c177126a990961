#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Casual::Duroz100 {

/// A clearing between trunks, with falling leaves, and mushrooms in the grass.
void drawWoodland(engine::Painter& p, engine::Rect all, const look::Palette& c);

}  // namespace Tovani::Game::Casual::Duroz100
