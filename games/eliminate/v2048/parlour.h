#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Eliminate::V2048 {

/// The cat's room: an evening window, a shelf, and toys on the floor where a tall phone has room for them.
void drawParlour(engine::Painter& p, engine::Rect all, const look::Palette& c);

}  // namespace Tovani::Game::Eliminate::V2048
