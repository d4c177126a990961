/*
 * Draws trails, dotted aims and ropes as plain shapes. Trail::follow puts timed marks at the front
 * of a queue, Trail::at finds a place between two of them by age, and Trail::draw samples it to
 * build a tapering ribbon. Trailing feeds its trail after the frame's updates and paints it in
 * world places. Both kinds of aiming dots share one loop and differ only in the function that
 * turns a share of the way into a place.
 */
#include "platform/look/lines.h"

#include "engine/core/time.h"
#include "engine/scene/object.h"

namespace look {

using engine::mix, engine::Time, engine::Vec3;

// A mark made at this very time is replaced, so neighbours differ in time and `at` has no zero to
// divide by. The oldest mark goes only when the one after it is already `seconds` old, which
// leaves `at(1)` a mark to reach back to.
void Trail::follow(Vec3 place) {
    if (!marks.empty() && marks.front().time == Time::now) marks.pop_front();  // time stands still
    marks.push_front({place, Time::now});
    while (marks.size() > 2 && marks[marks.size() - 2].time <= Time::now - seconds) marks.pop_back();
}

Vec3 Trail::at(float share) const {
    if (marks.empty()) return {};
    // Counted back from the newest mark: with 0.25 seconds and a share of 0.5, the place 0.125
    // seconds before it.
    const double time = marks.front().time - share * seconds;
    for (size_t i = 1; i < marks.size(); ++i) {
        const Mark &newer = marks[i - 1], &older = marks[i];
        if (older.time <= time)
            return mix(newer.place, older.place, static_cast<float>((newer.time - time) / (newer.time - older.time)));
    }
    // The marks do not reach back that far yet, as just after `clear`.
    return marks.back().place;
}

void Trail::draw(Painter& p, float width, Color color) const {
    constexpr int steps = 12;
    // The outline runs down one side in places 0 to 11, has the tip at 12 and comes back up the
    // other side in 13 to 24.
    Vec2 spine[steps + 1], outline[2 * steps + 1];
    for (int i = 0; i <= steps; ++i) spine[i] = at(static_cast<float>(i) / steps).xy();
    if (distance(spine[0], spine[steps]) < width / 4) return;
    for (int i = 0; i < steps; ++i) {
        // The direction comes from the points on both sides, which rounds corners; the head has
        // only the next one.
        const Vec2 across = (spine[std::max(i - 1, 0)] - spine[i + 1]).normalized().perpendicular();
        const Vec2 half = across * (width / 2 * (1 - static_cast<float>(i) / steps));
        outline[i] = spine[i] + half;
        outline[2 * steps - i] = spine[i] - half;
    }
    outline[steps] = spine[steps];
    p.polygon(outline, engine::Paint::linear(spine[0], color, spine[steps], color.alpha(0)));
}

void Trailing::lateUpdate() { trail.follow(object().worldPosition()); }

void Trailing::draw(Painter& p) {
    // Marks are world places, so the object's own transform is cancelled while they are painted.
    p.push(object().world().inverse());
    trail.draw(p, width, color);
    p.pop();
}

namespace {

template <class Place>
void drawDots(Painter& p, const AimDots& dots, Place place) {
    for (int i = 1; i <= dots.count; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(dots.count);
        p.circle(place(share), dots.radius * (1 - 0.4f * share), dots.color.alpha(1 - 0.6f * share));
    }
}

}  // namespace

void drawAimDots(Painter& p, std::span<const Vec2> way, const AimDots& dots) {
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += distance(way[i - 1], way[i]);
    if (length == 0) return;
    drawDots(p, dots, [&](float share) {
        // On legs of 30 and 70, a share of 0.5 leaves 50: the first leg takes 30, and the dot lies
        // 20 into the second.
        float left = share * length;
        for (size_t i = 1; i < way.size(); ++i) {
            const float step = distance(way[i - 1], way[i]);
            if (left < step) return mix(way[i - 1], way[i], left / step);
            left -= step;
        }
        // The last dot ends up here, since what is left is then no shorter than the last leg.
        return way.back();
    });
}

void drawFlightDots(Painter& p, Vec2 from, Vec2 velocity, Vec2 gravity, float seconds, const AimDots& dots) {
    drawDots(p, dots, [&](float share) {
        const float t = share * seconds;
        return from + velocity * t + gravity * (t * t / 2);
    });
}

Vec2 onRope(Vec2 from, Vec2 to, const RopeLook& rope, float share) {
    // 0 at both ends and 1 in the middle, 0.75 at a quarter: sag and quiver leave the ends where
    // they are tied.
    const float belly = 4 * share * (1 - share);
    const Vec2 across = (to - from).normalized().perpendicular();
    return mix(from, to, share) +
           (across * (rope.quiver * std::sin(share * 5 * engine::pi)) - Vec2{0, rope.sag}) * belly;
}

void drawRope(Painter& p, Vec2 from, Vec2 to, const RopeLook& rope) {
    if (rope.sag == 0 && rope.quiver == 0) return p.line(from, to, rope.width, rope.color);
    constexpr int steps = 30;
    Vec2 points[steps + 1];
    for (int i = 0; i <= steps; ++i) points[i] = onRope(from, to, rope, static_cast<float>(i) / steps);
    p.line(points, rope.width, rope.color);
}

}  // namespace look
