#pragma once
#include "engine/draw/mesh.h"
#include "games/brain/rtb/rules.h"
#include "platform/look/pieces.h"

/// The pictures: china tiles high above a pantry's table. A cell is one unit, and the tiles' tops lie at y 0.
namespace Tovani::Game::Brain::RTB {

constexpr engine::Color cheeseYellow = engine::rgb(0xFFC82E), crackerBrown = engine::rgb(0xE9A55E),
                        buttonRed = engine::rgb(0xF0526A), chinaBlue = engine::rgb(0xC9D2FF),
                        glaze = engine::rgb(0x5A67E8);

inline engine::Vec3 placeOf(Index cell) { return {static_cast<float>(cell.x), 0, static_cast<float>(cell.y)}; }
inline engine::Vec3 groundOf(const Block& block) { return (placeOf(block.at) + placeOf(block.far())) / 2; }
inline engine::Vec3 centreOf(const Block& block) {
    return groundOf(block) + engine::Vec3{0, static_cast<float>(block.height) / 2, 0};
}

inline engine::Quat upright() { return engine::Quat::axis({0, 0, 1}, 90); }
inline engine::Quat tipped(engine::Vec3 towards, float degrees) {
    return engine::Quat::axis({towards.z, 0, -towards.x}, degrees);
}
/// Where the block's middle is, this share into a roll over its lower edge.
engine::Vec3 centreInRoll(const Block& from, Roll way, float share);

void drawPantry(engine::Painter& p, engine::Rect screen, const look::Palette& palette);

engine::Mesh tileMesh(Tile tile, bool dark);
engine::Mesh buttonMesh();
engine::Mesh wallMesh();
engine::Mesh dishMesh();
engine::Mesh pawMesh();
engine::Mesh cheeseMesh();  ///< two long, along x

}  // namespace Tovani::Game::Brain::RTB
