#pragma once
#include <cstdint>
#include <vector>

#include "engine/core/math.h"

namespace engine {

/// A quarter of an ellipse with a soft edge. Small round shapes are drawn from four of these: a few triangles, where
/// their outline would take a hundred.
struct SoftCorner {
    Vec2 radii;          ///< texels
    float u = 0, v = 0;  ///< texture coordinates of the ellipse's middle; both grow outwards
};

/// The upper rows of every atlas page: a white block, and corners of all sizes.
namespace softCorners {

constexpr int width = 1016, height = 84;

const std::vector<uint8_t>& pixels();  ///< premultiplied RGBA

struct Found {
    SoftCorner corner;
    bool turned;  ///< its u runs up, its v across
};
/// For radii in screen pixels. Without radii: too large, too thin or too long.
Found find(Vec2 radii);
const SoftCorner& square();  ///< as large as the largest

}  // namespace softCorners

}  // namespace engine
