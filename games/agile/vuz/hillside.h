#pragma once
#include "engine/draw/painter.h"
#include "games/agile/vuz/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::VUZ {

constexpr int skies = 3;

void drawValley(engine::Painter& p, engine::Rect seen, float descended, int sky, const look::Palette& c);
void drawPit(engine::Painter& p, Vec2 flag);
/// With all that stands on it. `struck` and `appeared` run from 0 to 1 after a landing and a refill.
void drawCube(engine::Painter& p, const VUZTheTerrian& cube, Place place, float struck, float appeared);

}  // namespace Tovani::Game::Agile::VUZ
