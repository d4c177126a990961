#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game::Brain::CF {

/// The table that the linen lies on, the wall behind it, and what a peacock needs for sewing.
void drawSewingRoom(engine::Painter& p, engine::Rect screen, const look::Palette& palette);

}  // namespace Tovani::Game::Brain::CF
