#pragma once
#include "games/brain/cp/rules.h"
#include "platform/look/pieces.h"

/// The harbour wall and its copper pipes.
namespace Tovani::Game::Brain::CP {

using engine::Painter;
using engine::Rect;
using engine::Vec2;

/// Between the top of the wall and the sea, counted from the middle of the screen.
Rect harbourWall();
void drawHarbour(Painter& p, Rect screen, const look::Palette& palette, Rect hidden);  ///< by the board
/// In front of whatever swims.
void drawNearWaves(Painter& p, Rect screen, const look::Palette& palette);
/// A fountain of this height, `age` seconds old.
void drawSpout(Painter& p, Vec2 foot, float height, float age);

/// Towards a side on the screen, one unit long.
inline Vec2 towards(int side) { return Vec2(sideSteps[side].x, -sideSteps[side].y); }
/// Round (0, 0), in a cell of this size; `wet` from 0 to 1.
void drawPipe(Painter& p, Openings openings, float cell, float wet, float degrees = 0);

}  // namespace Tovani::Game::Brain::CP
