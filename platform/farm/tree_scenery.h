#pragma once

#include "engine/draw/painter.h"

namespace Tovani {

class TreeController;

/// Sky, ground and trunk; `viewed` is the place near the lower edge. At the root it is day, the top is among the stars.
void drawTreeScenery(engine::Painter& p, const TreeController& tree, engine::Rect screen, float viewed);

/// What is far away fades into the sky. Lies over the fruits.
void drawTreeHaze(engine::Painter& p, engine::Rect screen, float altitude);

}  // namespace Tovani
