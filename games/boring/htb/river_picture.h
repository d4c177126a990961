#pragma once
#include "engine/draw/painter.h"
#include "games/boring/htb/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::HTB {

void drawWater(engine::Painter& p, const look::Palette& c, engine::Rect seen, float viewY);
void drawDriftwood(engine::Painter& p, const look::Palette& c, const River& river);
/// Banks and the two rows of stakes; a row glows as the ball comes near.
void drawShores(engine::Painter& p, const look::Palette& c, engine::Rect seen, const River& river);

}  // namespace Tovani::Game::Boring::HTB
