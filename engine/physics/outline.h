#pragma once
#include <vector>

#include "engine/core/math.h"

namespace engine {

/// Cuts an outline that doesn't cross itself into convex pieces of at most `most` corners, counter-clockwise.
std::vector<std::vector<Vec2>> convexPieces(std::vector<Vec2> outline, size_t most);

}  // namespace engine
