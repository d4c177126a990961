#pragma once
#include "engine/draw/mesh.h"
#include "games/brain/rtb/rules.h"
#include "platform/look/pieces.h"

/// The pictures: china tiles high above a pantry's table. A cell is one unit, and the tiles' tops lie at y 0.
namespace Tovani::Game::Brain::RTB {

constexpr engine::Color cheeseYellow = engine::rgb(0xFFC82E), crackerBrown = engine::rgb(0xE9A55E),
                        buttonRed = engine::rgb(0xF0526A);

inline engine::Vec3 placeOf(Index cell) { return {static_cast<float>(cell.x), 0, static_cast<float>(cell.y)}; }
inline engine::Vec3 groundOf(const Block& block) { return (placeOf(block.at) + placeOf(block.far())) / 2; }

void drawPantry(engine::Painter& p, engine::Rect screen, const look::Palette& palette);

engine::Mesh tileMesh(Tile tile, bool dark);
engine::Mesh buttonMesh();
engine::Mesh pawMesh();
engine::Mesh cheeseMesh();  ///< two long, along x

}  // namespace Tovani::Game::Brain::RTB
