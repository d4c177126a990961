#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game {

/// The sea between the islands: waves, the route, shallows and what floats there.
void drawWaters(engine::Painter& p, engine::Rect);

}  // namespace Tovani::Game
