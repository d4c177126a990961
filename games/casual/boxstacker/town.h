#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Casual::BoxStacker {

/// Roofs that sink away as the stack grows, and what flies above them; in screen units.
void drawTown(engine::Painter& p, engine::Rect screen, float climbed, const look::Palette& c);

// These in units of the world.
void drawTerrace(engine::Painter& p, const look::Palette& c);
/// The `number`th box of a run, round the origin: hatboxes and tea chests by turns.
void drawBox(engine::Painter& p, int number, const look::Palette& c);
engine::Color boxColor(int number, const look::Palette& c);
void drawBalloons(engine::Painter& p, engine::Vec2 knot, float lean, const look::Palette& c);

}  // namespace Tovani::Game::Casual::BoxStacker
