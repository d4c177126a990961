#pragma once
#include "games/brain/ls/garden.h"
#include "games/brain/ls/level.h"

/// The blocks as pieces of snakes: round (0, 0), upright, in a cell one unit wide.
namespace Tovani::Game::Brain::LS {

inline constexpr int skinCount = 3;

void drawBody(Painter& p, LoopBlockType type, Color color);
/// Spots, bands or a stripe; any other skin is plain.
void drawSkin(Painter& p, LoopBlockType type, int skinID, Color color);
void drawFace(Painter& p, bool awake);
/// The hose coupling at an end that meets nothing.
void drawCoupling(Painter& p, int side);
/// All of a loose piece, for menus.
void drawPiece(Painter& p, LoopBlockType type, int skinID, Color color, float cell);

}  // namespace Tovani::Game::Brain::LS
