#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/grid.h"

/// The lawn's pieces. Those of a cell are 100 across and lie round (0, 0).
namespace Tovani::Game::MineSweeper {

void drawAutumn(engine::Painter& p, engine::Rect screen, const look::Palette& c);
void drawTurf(engine::Painter& p, engine::Rect box);
void drawGrass(engine::Painter& p, Index cell);
void drawLeaves(engine::Painter& p, Index cell, const look::Palette& c, bool pressed = false);
void drawBlownLeaves(engine::Painter& p, Index cell, float share);
void drawCount(engine::Painter& p, int bombsAround, float age = 2);
void drawFlag(engine::Painter& p, const look::Palette& c, float age = 1);

}  // namespace Tovani::Game::MineSweeper
