#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game::Brain::CF {

/// Shade of a colour's wool, 1 to 12.
engine::Color woolColor(int color);
void drawSewnButton(engine::Painter& p, engine::Vec2 centre, float radius, int color, bool sewn);

}  // namespace Tovani::Game::Brain::CF
