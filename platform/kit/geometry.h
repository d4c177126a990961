#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"

/// Points, boxes, segments and planes; no engine beyond its numbers.
namespace Tovani::Game {

/// Halfway, and to the left of the way by a share of its length: the top of an arc.
inline engine::Vec2 getMiddlePoint(engine::Vec2 from, engine::Vec2 to, float sideways = 0) {
    return (from + to) / 2 + (to - from).perpendicular() * sideways;
}

/// A place on a plan, in the deep world.
inline engine::Vec3 onGround(engine::Vec2 place) { return {place.x, 0, place.y}; }

inline engine::Vec2 nearestInBox(engine::Vec2 point, engine::Rect box) {
    return {std::clamp(point.x, box.x, box.right()), std::clamp(point.y, box.y, box.top())};
}
inline float distanceToBox(engine::Vec2 point, engine::Rect box) { return distance(point, nearestInBox(point, box)); }

/// The places after `from` up to `to`, less than `step` apart: all that a fast finger passes between two frames.
inline std::vector<engine::Vec2> stepsAlong(engine::Vec2 from, engine::Vec2 to, float step) {
    const float count = std::floor(distance(from, to) / step) + 1;
    std::vector<engine::Vec2> places;
    for (float i = 1; i <= count; ++i) places.push_back(mix(from, to, i / count));
    return places;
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

inline float distanceToSegment(engine::Vec2 point, engine::Vec2 a, engine::Vec2 b) {
    return distance(point, Math3D::projectOnSegment(point, a, b));
}

}  // namespace Tovani::Game
