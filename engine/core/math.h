/*
 * Supplies vector, rotation, transform and rectangle arithmetic as small value types. The rotation
 * functions take and return angles in degrees. A Quat turns vectors; Affine::of combines one with
 * a position and a scale into three axes and an origin, and Affine products chain such placements.
 * In products of Quat and of Affine the right-hand factor acts first.
 */
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <utility>

namespace engine {

constexpr float pi = 3.14159265358979f;
constexpr float toRadians(float degrees) { return degrees * (pi / 180.0f); }
constexpr float toDegrees(float radians) { return radians * (180.0f / pi); }
constexpr float clamp01(float v) { return v < 0 ? 0 : v > 1 ? 1 : v; }
// t isn't clamped, so values outside 0 to 1 extrapolate: mix(10.0f, 20.0f, 1.5f) is 25.
template <class T>
constexpr T mix(const T& a, const T& b, float t) {
    return a + (b - a) * t;
}
// Eases from 0 to 1 with zero slope at both ends: smoothstep(0, 10, 2.5) has t = 0.25 and gives
// 0.15625. from and to must differ, as their difference is the divisor.
inline float smoothstep(float from, float to, float v) {
    float t = clamp01((v - from) / (to - from));
    return t * t * (3 - 2 * t);
}

/// At most `step` nearer to `to`.
inline float moveTowards(float from, float to, float step) { return from + std::clamp(to - from, -step, step); }

struct Vec2 {
    float x = 0, y = 0;
    constexpr Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}
    constexpr Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
    constexpr Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
    constexpr Vec2 operator/(float k) const { return {x / k, y / k}; }
    constexpr Vec2& operator+=(Vec2 b) {
        x += b.x;
        y += b.y;
        return *this;
    }
    constexpr Vec2& operator-=(Vec2 b) {
        x -= b.x;
        y -= b.y;
        return *this;
    }
    constexpr Vec2& operator*=(float k) {
        x *= k;
        y *= k;
        return *this;
    }
    constexpr bool operator==(const Vec2&) const = default;
    float length() const { return std::sqrt(x * x + y * y); }
    constexpr float lengthSquared() const { return x * x + y * y; }
    // A vector too short to have a reliable direction gives zero rather than a division by almost
    // nothing, so callers may get length 0 back.
    Vec2 normalized() const {
        float l = length();
        return l > 1e-6f ? Vec2{x / l, y / l} : Vec2{};
    }
    // A quarter turn counter-clockwise: (1, 0) becomes (0, 1).
    constexpr Vec2 perpendicular() const { return {-y, x}; }
    Vec2 rotated(float degrees) const {
        float s = std::sin(toRadians(degrees)), c = std::cos(toRadians(degrees));
        return {x * c - y * s, x * s + y * c};
    }
};
constexpr Vec2 operator*(float k, Vec2 v) { return v * k; }
constexpr float dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
// Positive when b lies counter-clockwise of a, negative when clockwise, 0 when they are parallel.
constexpr float cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
inline float distance(Vec2 a, Vec2 b) { return (a - b).length(); }
/// Degrees from the x axis, counter-clockwise, -180 to 180.
inline float angleOf(Vec2 v) { return toDegrees(std::atan2(v.y, v.x)); }

struct Vec3 {
    float x = 0, y = 0, z = 0;
    constexpr Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr Vec2 xy() const { return {x, y}; }
    constexpr Vec3 operator+(Vec3 b) const { return {x + b.x, y + b.y, z + b.z}; }
    constexpr Vec3 operator-(Vec3 b) const { return {x - b.x, y - b.y, z - b.z}; }
    constexpr Vec3 operator-() const { return {-x, -y, -z}; }
    constexpr Vec3 operator*(float k) const { return {x * k, y * k, z * k}; }
    constexpr Vec3 operator*(Vec3 b) const { return {x * b.x, y * b.y, z * b.z}; }
    constexpr Vec3 operator/(float k) const { return {x / k, y / k, z / k}; }
    constexpr Vec3& operator+=(Vec3 b) {
        x += b.x;
        y += b.y;
        z += b.z;
        return *this;
    }
    constexpr Vec3& operator-=(Vec3 b) {
        x -= b.x;
        y -= b.y;
        z -= b.z;
        return *this;
    }
    constexpr Vec3& operator*=(float k) {
        x *= k;
        y *= k;
        z *= k;
        return *this;
    }
    constexpr bool operator==(const Vec3&) const = default;
    float length() const { return std::sqrt(x * x + y * y + z * z); }
    constexpr float lengthSquared() const { return x * x + y * y + z * z; }
    Vec3 normalized() const {
        float l = length();
        return l > 1e-6f ? Vec3{x / l, y / l, z / l} : Vec3{};
    }
};
constexpr Vec3 operator*(float k, Vec3 v) { return v * k; }
constexpr float dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec3 cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float distance(Vec3 a, Vec3 b) { return (a - b).length(); }

struct Quat {
    float x = 0, y = 0, z = 0, w = 1;
    constexpr bool operator==(const Quat&) const = default;
    // Hamilton product; order matters, since (a * b) * v turns v by b first and then by a.
    constexpr Quat operator*(const Quat& b) const {
        return {w * b.x + x * b.w + y * b.z - z * b.y, w * b.y - x * b.z + y * b.w + z * b.x,
                w * b.z + x * b.y - y * b.x + z * b.w, w * b.w - x * b.x - y * b.y - z * b.z};
    }
    // Turns v with two cross products instead of building a matrix; this holds for quaternions of
    // length 1.
    constexpr Vec3 operator*(Vec3 v) const {
        Vec3 q{x, y, z}, t = cross(q, v) * 2;
        return v + t * w + cross(q, t);
    }
    // The conjugate, which equals the inverse only at length 1.
    constexpr Quat inverse() const { return {-x, -y, -z, w}; }
    // Half the angle is used because turning a vector applies the quaternion twice. The axis
    // needn't have length 1; a zero axis leaves vectors unturned.
    static Quat axis(Vec3 axis, float degrees) {
        float s = std::sin(toRadians(degrees) / 2);
        axis = axis.normalized();
        return {axis.x * s, axis.y * s, axis.z * s, std::cos(toRadians(degrees) / 2)};
    }
    /// Turn about z, then x, then y, in degrees.
    static Quat euler(Vec3 degrees) {
        return axis({0, 1, 0}, degrees.y) * axis({1, 0, 0}, degrees.x) * axis({0, 0, 1}, degrees.z);
    }
    Vec3 euler() const {
        // Rounding may push the sine a little past 1, where asin would return NaN.
        float sx = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
        // Within about 0.3 degrees of a quarter turn about x, turns about y and z have nearly the
        // same effect, so the whole turn is put into y and z is 0.
        if (std::fabs(sx) > 0.99999f) return {toDegrees(std::asin(sx)), toDegrees(2 * std::atan2(y, w)), 0};
        return {toDegrees(std::asin(sx)), toDegrees(std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y))),
                toDegrees(std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)))};
    }
};

/// Three axes and an origin: everything that places an object in the world.
struct Affine {
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, origin;

    // Each axis is a column of the quaternion's rotation matrix times its scale, so q must have
    // length 1.
    static Affine of(Vec3 position, Quat q, Vec3 scale) {
        return {
            Vec3{1 - 2 * (q.y * q.y + q.z * q.z), 2 * (q.x * q.y + q.w * q.z), 2 * (q.x * q.z - q.w * q.y)} * scale.x,
            Vec3{2 * (q.x * q.y - q.w * q.z), 1 - 2 * (q.x * q.x + q.z * q.z), 2 * (q.y * q.z + q.w * q.x)} * scale.y,
            Vec3{2 * (q.x * q.z + q.w * q.y), 2 * (q.y * q.z - q.w * q.x), 1 - 2 * (q.x * q.x + q.y * q.y)} * scale.z,
            position};
    }
    // Leaves the origin out, for offsets and directions; operator* adds it, for points.
    constexpr Vec3 direction(Vec3 v) const { return x * v.x + y * v.y + z * v.z; }
    constexpr Vec3 operator*(Vec3 v) const { return direction(v) + origin; }
    constexpr Vec2 operator*(Vec2 v) const {
        return {x.x * v.x + y.x * v.y + origin.x, x.y * v.x + y.y * v.y + origin.y};
    }
    // b acts first: a move by (10, 0, 0) times a scale of 2 takes (1, 0, 0) to (12, 0, 0); the
    // other way round gives (22, 0, 0).
    constexpr Affine operator*(const Affine& b) const {
        return {direction(b.x), direction(b.y), direction(b.z), *this * b.origin};
    }
    // The cross products over the determinant d are the rows of the inverse, so they are spread
    // across the new axes. If the axes lie in one plane, d is near 0, and k = 0 gives a transform
    // that sends points to zero instead of infinities.
    Affine inverse() const {
        Vec3 cx = cross(y, z), cy = cross(z, x), cz = cross(x, y);
        float d = dot(x, cx);
        float k = std::fabs(d) > 1e-20f ? 1 / d : 0;
        Affine r{{cx.x * k, cy.x * k, cz.x * k}, {cx.y * k, cy.y * k, cz.y * k}, {cx.z * k, cy.z * k, cz.z * k}, {}};
        // Must come after the axes, since the old origin is carried back through them.
        r.origin = -r.direction(origin);
        return r;
    }
};

struct Rect {
    float x = 0, y = 0, w = 0, h = 0;  // lower left corner and size
    static constexpr Rect centred(Vec2 centre, Vec2 size) {
        return {centre.x - size.x / 2, centre.y - size.y / 2, size.x, size.y};
    }
    constexpr Vec2 centre() const { return {x + w / 2, y + h / 2}; }
    constexpr Vec2 size() const { return {w, h}; }
    constexpr float right() const { return x + w; }
    constexpr float top() const { return y + h; }
    // Includes all four edges, unlike overlaps, where rectangles that just share an edge don't
    // count.
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x <= x + w && p.y <= y + h; }
    constexpr bool overlaps(const Rect& b) const {
        return x < b.x + b.w && b.x < x + w && y < b.y + b.h && b.y < y + h;
    }
    // Moves each side outwards, so the size grows by twice as much: {0, 0, 10, 10} grown by 2 is
    // {-2, -2, 14, 14}. A negative value shrinks.
    constexpr Rect grown(float by) const { return {x - by, y - by, w + 2 * by, h + 2 * by}; }
    constexpr bool operator==(const Rect&) const = default;
};

}  // namespace engine
