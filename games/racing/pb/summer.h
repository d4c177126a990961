#pragma once
#include "engine/draw/painter.h"
#include "games/racing/pb/block.h"
#include "games/racing/pb/plane.h"
#include "platform/look/palette.h"

/// The sea with its islands, and the toys in the sky above it; in world units.
namespace Tovani::Game::Racing::PB {

/// `storm`: 0 to 1, while a boss is about.
void drawSummer(engine::Painter& p, const look::Palette& palette, engine::Rect seen, float flown, float storm);
engine::Color GetColor(const Block& block);  ///< its paint pales as it is worn
void drawBlock(engine::Painter& p, const Block& block, Vec2 plane);
void drawBoost(engine::Painter& p, BoostType type, Vec2 at, float radius);
engine::Color colorOf(BoostType type);

}  // namespace Tovani::Game::Racing::PB
