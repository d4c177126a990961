#pragma once

#include "engine/draw/painter.h"

namespace Tovani {

/// A crop standing on the origin, some 700 high when grown. `growth` runs from 0 over the stages 1 to 6 to 7, which
/// is ripe; between two of them the new parts unfold. `clock` moves it in the wind. A fortune tree bears `fruit`, if
/// there is one, among its coins.
void drawCrop(engine::Painter& p, bool rose, float growth, float clock, engine::Picture fruit = {});

float cropHeight(float growth);

}  // namespace Tovani
