/*
 * Describes a shape as a smaller core with a margin of `corner` all round. The number behind a
 * kind is also its count of core points: one for a disc, two for a bar. `gapTo` measures from a
 * point to the core and takes the margin off, `touches` applies that to a ball, and `nearerThan`
 * tests points of two shapes as such balls. Circles of radius `reach` rule out distant pairs
 * first.
 */
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "platform/kit/level_numbers.h"

namespace Tovani::Game {

/// A convex shape with round corners, for rules that move a ball by themselves.
class RoundShape {
public:
    using Vec2 = engine::Vec2;
    /// A regular one is `size.y / 2` from its middle to each side, and has a side on top.
    enum Kind : uint8_t { disc = 1, bar, triangle, box, pentagon, hexagon };

    // A 1 by 1 box has a corner of min(0.225, 0.2) = 0.2 and core points at ±0.3. For regular
    // shapes, dividing by the cosine turns the distance to a side into that to a corner.
    RoundShape(Kind kind, Vec2 size, Vec2 at, float degrees = 0) : kind(kind), size(size), at(at) {
        turnTo(degrees);
        const float half = std::min(size.x, size.y) / 2;
        corner = kind <= bar ? half : std::min(half * 0.45f, 0.2f);
        const Vec2 inner = size / 2 - Vec2{corner, corner};
        if (kind == bar) core = {Vec2{-inner.x, 0}, Vec2{inner.x, 0}};
        else if (kind == box) core = {inner, Vec2{-inner.x, inner.y}, -inner, Vec2{inner.x, -inner.y}};
        else if (kind != disc)
            for (int i = 0; i < kind; ++i)
                core[i] = Vec2{0, inner.y / std::cos(engine::pi / int{kind})}.rotated((i + 0.5f) * 360 / int{kind});
        // One point will do: in every kind the core points are equally far from the middle.
        reach = core[0].length() + corner;
    }

    // The order is that of `written()`: kind, size, place, degrees. An unknown kind or a size not
    // above 0 gives nothing.
    static std::optional<RoundShape> read(const engine::Json& list) {
        const int kind = list[0].toInt();
        const Vec2 size = toPoint(list[1]);
        if (kind < disc || kind > hexagon || size.x <= 0 || size.y <= 0) return {};
        return RoundShape(static_cast<Kind>(kind), size, toPoint(list[2]), list[3].toFloat());
    }
    engine::Json written() const { return engine::Json::List{int{kind}, toJson(size), toJson(at), thousandths(angle)}; }

    // Core, corner and reach are derived from kind and size in the constructor alone, so a later
    // change to those leaves them behind; `at` may move freely.
    Kind kind;
    Vec2 size, at;

    float degrees() const { return angle; }
    void turnTo(float degrees) { angle = degrees, axis = Vec2{1, 0}.rotated(degrees); }

    struct Gap {
        float width;  ///< below 0 inside
        Vec2 normal;  ///< outwards
    };
    Gap gapTo(Vec2 point) const {
        const Vec2 local{dot(point - at, axis), cross(axis, point - at)};
        Vec2 nearest = local - core[0];
        bool inside = kind > bar;
        for (int i = 0; kind > disc && i < kind; ++i) {
            const Vec2 side = core[(i + 1) % kind] - core[i], way = local - core[i];
            const Vec2 off = way - side * engine::clamp01(dot(way, side) / std::max(side.lengthSquared(), 1e-9f));
            if (off.lengthSquared() < nearest.lengthSquared()) nearest = off;
            inside = inside && cross(side, way) > 0;
        }
        // In the middle of a 1 by 1 box the core's side is 0.3 away: −0.3 − 0.2 = −0.5. The sign
        // also keeps the normal pointing outwards.
        const float sign = inside ? -1 : 1;
        return {sign * nearest.length() - corner, turned(nearest.normalized() * sign)};
    }
    /// None unless a ball of this radius overlaps it.
    std::optional<Gap> touches(Vec2 centre, float radius) const {
        if ((centre - at).lengthSquared() > (reach + radius) * (reach + radius)) return {};
        const Gap gap = gapTo(centre);
        if (gap.width >= radius) return {};
        // This width counts from the ball's edge, so its negative is the depth of the overlap.
        return Gap{gap.width - radius, gap.normal};
    }
    bool nearerThan(const RoundShape& other, float room) const {
        if (distance(at, other.at) > reach + other.reach + room) return false;
        // Tested both ways, since a large shape's points can all lie clear of a small one inside
        // it.
        const auto pokes = [room](const RoundShape& a, const RoundShape& b) {
            return b.touches(a.at, room) || std::ranges::any_of(a.outline(), [&](Vec2 point) {
                       return b.touches(a.at + point, room).has_value();
                   });
        };
        return pokes(*this, other) || pokes(other, *this);
    }

    /// Counter-clockwise round (0, 0), turned as it stands.
    std::vector<Vec2> outline(float inset = 0) const {
        std::vector<Vec2> points;
        const int steps = 36 / kind;
        const float span = 360.0f / int{kind}, first = kind == box ? 0 : 90;
        // An arc's end point is added except on a disc, where it would repeat the first.
        for (int i = 0; i < kind; ++i)
            for (int step = 0; step < steps + (kind != disc); ++step)
                points.push_back(
                    turned(core[i] + Vec2{corner - inset, 0}.rotated(first + span * i + span * step / steps)));
        return points;
    }

private:
    Vec2 turned(Vec2 local) const { return axis * local.x + axis.perpendicular() * local.y; }

    std::array<Vec2, 6> core{};
    Vec2 axis;
    float angle = 0, corner = 0, reach = 0;
};

}  // namespace Tovani::Game
