/*
 * Declares the progress bar painter; `filled` is a share from 0 to 1.
 */
#pragma once
#include "engine/draw/painter.h"

namespace Tovani {

void drawMeter(engine::Painter& p, engine::Rect bar, float filled, engine::Color colour);

}  // namespace Tovani
