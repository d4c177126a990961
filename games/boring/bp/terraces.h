#pragma once
#include "engine/draw/painter.h"
#include "games/boring/bp/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::BP {

/// Flooded terraces under a storm; `flash`, 0 to 1, lights its clouds.
void drawTerraces(engine::Painter& p, const look::Palette& c, float flash);
/// The nearest clouds alone, which veil what falls out of them.
void drawStormFront(engine::Painter& p, const look::Palette& c, float flash);

// Each round (0, 0). `turned` is the piece's angle: the light stays at the upper right.
void drawPiece(engine::Painter& p, const look::Palette& c, const Piece& piece, float turned);
void drawBubble(engine::Painter& p, const look::Palette& c, float radius, float alarm);
void drawProtector(engine::Painter& p, const look::Palette& c, float lean);

}  // namespace Tovani::Game::Boring::BP
