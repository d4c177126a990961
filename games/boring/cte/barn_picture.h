/*
 * Drawing calls for the barn scene; drawBarn paints the background and so comes first, and the
 * others go on top at the places the caller gives.
 */
#pragma once
#include "engine/draw/painter.h"
#include "games/boring/cte/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::CTE {

void drawBarn(engine::Painter& p, const look::Palette& c, engine::Rect seen, const BackgroundMovement& drift);
void drawEgg(engine::Painter& p, Vec2 at, float degrees, float size = 1);
void drawBrokenEgg(engine::Painter& p, Vec2 at, float spread);
/// With the middle of its rim at (0, 0).
void drawBasket(engine::Painter& p, const look::Palette& c, int eggs);

}  // namespace Tovani::Game::Boring::CTE
