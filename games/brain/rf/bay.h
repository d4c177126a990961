#pragma once
#include "games/brain/rf/rules.h"
#include "platform/look/pieces.h"

namespace Tovani::Game::Brain::RF {

inline constexpr float unit = 192;  ///< screen units to one of the rules

void drawBay(engine::Painter& p, Rect screen, const look::Palette& palette);
/// Breakers along the lower edge; row 1 is the nearer.
void drawSurf(engine::Painter& p, Rect screen, float height, int row, const look::Palette& palette);

// In the rules' units, round (0, 0).
void drawFigure(engine::Painter& p, const Figure& figure, const look::Palette& palette);
void drawBall(engine::Painter& p, const look::Palette& palette);

}  // namespace Tovani::Game::Brain::RF
