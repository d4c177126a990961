#pragma once
#include "engine/draw/painter.h"
#include "games/agile/tower/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::TT {

/// Wall, windows and shelves without end, and the table with the plate.
void drawKitchen(engine::Painter& p, engine::Rect seen, const look::Palette& palette);
/// `syrup`: how far it has run down the pancake's side, 0 to 1.
void drawPancake(engine::Painter& p, const Block& block, float syrup, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::TT
