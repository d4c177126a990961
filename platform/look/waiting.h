#pragma once
#include "engine/draw/painter.h"

namespace look {

/// Something is on its way: three fruits that hop, `clock` seconds after they began.
void drawHoppingFruits(engine::Painter& p, engine::Vec2 middle, float clock);

}  // namespace look
