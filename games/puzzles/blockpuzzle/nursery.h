#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::BlockPuzzle {

void drawWall(engine::Painter& p, engine::Rect screen, const look::Palette& palette);
/// From the skirting board at that height down, with the night-light standing on it; it flares when lines go.
/// Nothing is painted in `hidden`, which the rug covers.
void drawFloor(engine::Painter& p, float horizon, engine::Rect hidden, float flare);
void drawRug(engine::Painter& p, engine::Rect rug, bool round);
void drawCushion(engine::Painter& p, engine::Rect cushion);
/// `blocks` is how many have been put away; `bump` 0 to 1.
void drawToyBox(engine::Painter& p, engine::Vec2 foot, int blocks, float bump);

void drawHollow(engine::Painter& p, engine::Vec2 at, float size, bool hexagon, engine::Color color);
void drawBlock(engine::Painter& p, engine::Vec2 at, float size, bool hexagon, engine::Color color);
void drawBomb(engine::Painter& p, engine::Vec2 at, float size, int counter);

}  // namespace Tovani::Game::BlockPuzzle
