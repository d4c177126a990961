#pragma once
#include "games/defence/bx/rules.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::Defence::BX {

constexpr float unit = 176;  ///< screen units to one of the rules

/// The park seen through a pergola of roses, and the terrace below the shooter's line, which is y = 0.
void drawBed(engine::Painter& p, const look::Palette& c, bool danger);
void drawCell(engine::Painter& p, const look::Palette& c, const Cell& cell, Vec2 at);
void drawSpot(engine::Painter& p, const look::Palette& c, Vec2 at);

}  // namespace Tovani::Game::Defence::BX
