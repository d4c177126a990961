#pragma once
#include <algorithm>
#include <numeric>
#include <optional>
#include <span>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

/// Small sums that rules and pictures share; no engine beyond its numbers.
namespace Tovani::Game {

/// An index, as often as its weight says.
inline int chooseRandomWithProbs(engine::Random& random, std::span<const float> weights) {
    double left = random.unit() * std::accumulate(weights.begin(), weights.end(), 0.0);
    int index = 0;
    while (index + 1 < std::ssize(weights) && (left -= weights[index]) >= 0) ++index;
    return index;
}

/// Which background a level has; `levelIndexes` holds the first level of each, ascending.
inline int backgroundFor(int level, std::span<const int> levelIndexes) {
    return std::max(0, static_cast<int>(std::ranges::upper_bound(levelIndexes, level) - levelIndexes.begin()) - 1);
}

/// Halfway, and to the left of the way by a share of its length: the top of an arc.
inline engine::Vec2 getMiddlePoint(engine::Vec2 from, engine::Vec2 to, float sideways = 0) {
    return (from + to) / 2 + (to - from).perpendicular() * sideways;
}

/// Calls `place` with the middle of each tile of a pattern that covers the box; four tiles meet at the origin.
template <class Place>
void gridTile(engine::Rect box, engine::Vec2 tile, Place place) {
    for (float y = std::floor(box.y / tile.y); y * tile.y < box.top(); ++y)
        for (float x = std::floor(box.x / tile.x); x * tile.x < box.right(); ++x)
            place(engine::Vec2{x + 0.5f, y + 0.5f} * tile);
}

namespace Math3D {

using engine::Vec2, engine::Vec3;

/// Above 0 on the side that the normal, of length 1, points to.
inline float signedDistance(Vec3 point, Vec3 onPlane, Vec3 normal) { return dot(point - onPlane, normal); }
inline Vec3 projectOnPlane(Vec3 point, Vec3 onPlane, Vec3 normal) {
    return point - normal * signedDistance(point, onPlane, normal);
}
template <class Vec>
Vec projectOnSegment(Vec point, Vec a, Vec b) {
    return a == b ? a : mix(a, b, engine::clamp01(dot(point - a, b - a) / (b - a).lengthSquared()));
}
/// Degrees from one vector to the other about an axis of length 1.
inline float signedAngle(Vec3 from, Vec3 to, Vec3 axis = {0, 0, 1}) {
    return engine::angleOf({dot(from, to), dot(cross(from, to), axis)});
}
inline std::optional<Vec3> linePlaneIntersection(Vec3 onLine, Vec3 way, Vec3 onPlane, Vec3 normal) {
    if (dot(way, normal) == 0) return {};
    return onLine - way * (signedDistance(onLine, onPlane, normal) / dot(way, normal));
}
/// Where the segments from `a` to `b` and from `c` to `d` cross; parallel ones never do.
inline std::optional<Vec2> segmentsCrossing(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
    const float turn = cross(b - a, d - c);
    if (turn == 0) return {};
    const float first = cross(c - a, d - c) / turn, second = cross(c - a, b - a) / turn;
    if (first < 0 || first > 1 || second < 0 || second > 1) return {};
    return mix(a, b, first);
}

}  // namespace Math3D

}  // namespace Tovani::Game
