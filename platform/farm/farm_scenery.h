#pragma once

#include "engine/draw/painter.h"
#include "engine/scene/object.h"

namespace Tovani {

/// Fills the canvas with the farm's landscape, and gives the place in the middle of its bed.
engine::Object& addFarmScenery(engine::Object& canvas);

/// The round bed about the origin; its soil darkens with `wet`, 0 to 1.
void drawFarmBed(engine::Painter& p, float wet);

float farmClock();  ///< seconds, for what moves in the wind

}  // namespace Tovani
