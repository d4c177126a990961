#pragma once
#include "engine/draw/painter.h"
#include "games/miner/miner/maps.h"

/// The mine as it is seen, in the world's units; `view` is what the camera shows.
namespace Tovani::Game::Miner {

void drawCave(engine::Painter& p, engine::Rect view);   ///< behind the blocks
void drawWalls(engine::Painter& p, engine::Rect view);  ///< beside them, with the lanterns
void drawBlocks(engine::Painter& p, const Maps& maps, engine::Rect view, engine::Vec2 shake);

}  // namespace Tovani::Game::Miner
