#pragma once
#include <span>

#include "engine/draw/mesh.h"

/// Solid shapes, centred on their origin, y up. A bevel rounds every edge by that radius.
namespace engine::build {

Mesh box(Vec3 size, float bevel = 0);
/// `roundSteps`: pieces of a full circle, a multiple of 4; 12 to 24 do for what is small and many.
Mesh sphere(float radius, int roundSteps = 40);
Mesh cylinder(float radius, float height, float bevel = 0);
Mesh capsule(float radius, float height, int roundSteps = 40);  ///< height with both ends
Mesh cone(float radius, float height);
/// A piece of a flat ring round the y axis, degrees counter-clockwise seen from above.
Mesh wedge(float innerRadius, float outerRadius, float fromDegrees, float toDegrees, float thickness, float bevel,
           float corner = 0);
/// An outline lying flat, x and z, made `height` thick upwards and downwards.
Mesh slab(std::span<const Vec2> outline, float height, float bevel = 0);
/// An outline standing upright, x and y, made `depth` thick.
Mesh extrude(std::span<const Vec2> outline, float depth, float bevel = 0);
/// Faces the viewer, with a whole picture on it.
Mesh quad(Vec2 size);

/// The outline with its corners rounded, counter-clockwise.
std::vector<Vec2> rounded(std::span<const Vec2> outline, float radius);

}  // namespace engine::build
