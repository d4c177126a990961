#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::DiamondClassic {

engine::Color jewelColor(int type);
engine::Picture jewelPicture(int type);

/// A world's crystal garden over a box of any size. `light` 0 to 1: how far it has woken.
void drawGarden(engine::Painter& p, engine::Rect box, const look::Palette& palette, int world, float light);

}  // namespace Tovani::Game::DiamondClassic
