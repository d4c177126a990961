#pragma once
#include "engine/draw/painter.h"
#include "games/agile/lc/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::LC {

void drawJungle(engine::Painter& p, engine::Rect seen, const look::Palette& palette);
/// `dip`: how far the deck gives under a landing.
void drawRow(engine::Painter& p, const Row& row, float dip, const look::Palette& palette);
void drawTrunks(engine::Painter& p, engine::Rect seen, const look::Palette& palette);
void drawLava(engine::Painter& p, engine::Rect seen, float level, const look::Palette& palette);

}  // namespace Tovani::Game::Agile::LC
