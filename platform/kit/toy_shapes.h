#pragma once
#include <span>

#include "engine/draw/mesh.h"

namespace Tovani::Game {

/// A box with round edges of few triangles (60 at one step, 140 at two), for what there is much of.
/// Its top is `taper` times as wide and long as its foot.
engine::Mesh softBox(engine::Vec3 size, float bevel, int steps = 2, engine::Vec2 taper = {1, 1});
/// A profile (distance from the y axis, height), from below to above, turned in `steps` and shaded smoothly.
engine::Mesh lathe(std::span<const engine::Vec2> profile, int steps = 12);
/// Appends a piece at a place, turned by Euler degrees.
void put(engine::Mesh& onto, const engine::Mesh& piece, engine::Vec3 at, engine::Color color = engine::white,
         engine::Vec3 turn = {});

/// Adds a patch of ground, its corners in turn round it.
void addPatch(engine::Mesh& onto, std::initializer_list<engine::Vec3> corners, engine::Color color,
              engine::Vec3 normal = {0, 1, 0});
/// Adds a level streak along z with round ends; `half` is half its width and length.
void addDash(engine::Mesh& onto, engine::Vec3 at, engine::Vec2 half, engine::Color color);
/// Adds a ball with a radius for each axis.
void addBlob(engine::Mesh& onto, engine::Vec3 at, engine::Vec3 radii, engine::Color color, int steps = 12,
             engine::Vec3 turn = {});
const engine::Mesh& coinMesh();  ///< upright, of radius 1

}  // namespace Tovani::Game
