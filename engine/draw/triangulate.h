#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/math.h"

namespace engine {

/// Closed loops one after another; holes by even-odd.
struct Loops {
    std::vector<Vec2> points;
    std::vector<uint32_t> ends;  ///< one past the last point of each loop
    void clear() { points.clear(), ends.clear(); }
};

float signedArea(std::span<const Vec2> loop);
/// Whether every edge of a counter-clockwise loop faces the point.
bool seesAll(std::span<const Vec2> loop, Vec2 eye);

/// Cuts the loops into triangles (indices into `points`) and turns each loop so that its filled side lies left.
void triangulate(Loops& loops, std::vector<uint32_t>& triangles);

}  // namespace engine
