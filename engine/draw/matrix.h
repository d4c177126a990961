/*
 * Carries points and directions into four-part clip space: each column says where an axis or the
 * origin lands, and the products put a placement or another matrix in front of this one.
 */
#pragma once
#include "engine/core/math.h"

namespace engine {

struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;
    constexpr Vec4 operator+(Vec4 b) const { return {x + b.x, y + b.y, z + b.z, w + b.w}; }
    constexpr Vec4 operator*(float k) const { return {x * k, y * k, z * k, w * k}; }
};

/// From a space to clip space; columns.
struct Matrix {
    Vec4 x{1, 0, 0, 0}, y{0, 1, 0, 0}, z{0, 0, 1, 0}, origin{0, 0, 0, 1};

    constexpr Vec4 direction(Vec3 v) const { return x * v.x + y * v.y + z * v.z; }
    constexpr Vec4 operator*(Vec3 v) const { return direction(v) + origin; }
    // The axes of an Affine are directions and its origin is a point, so just the last column
    // takes in this matrix's own origin.
    constexpr Matrix operator*(const Affine& a) const {
        return {direction(a.x), direction(a.y), direction(a.z), *this * a.origin};
    }
    constexpr Matrix operator*(const Matrix& b) const {
        auto column = [&](Vec4 v) { return x * v.x + y * v.y + z * v.z + origin * v.w; };
        return {column(b.x), column(b.y), column(b.z), column(b.origin)};
    }
};

}  // namespace engine
