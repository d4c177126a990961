#pragma once
#include "engine/draw/painter.h"
#include "games/boring/htb/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::HTB {

void drawWater(engine::Painter& p, const look::Palette& c, engine::Rect seen);
void drawDriftwood(engine::Painter& p, const look::Palette& c, const River& river);
/// Banks, the mountains above, the falls below and the two rows of stakes; a row glows as the ball comes near.
void drawShores(engine::Painter& p, const look::Palette& c, engine::Rect seen, const River& river);
/// Around the origin, in its swim ring until the stakes `burst` that.
void drawBear(engine::Painter& p, const look::Palette& c, const Ball& ball, bool burst);

}  // namespace Tovani::Game::Boring::HTB
