/*
 * Turns filled shapes into a counter-clockwise outline, lets loop() make soft-edged triangles from
 * it, and has paint() put them into the batch. Small round shapes try softBox() first and go
 * straight to paint() if it agrees. Polygons that are neither convex nor visible from a radial
 * paint's centre go to State::fill() instead, as do paths of several loops. outline and loops are
 * shared buffers, overwritten by the next shape.
 */
#include <utility>

#include "engine/draw/painter_state.h"

namespace engine {
namespace {

// Expects a counter-clockwise loop, which polygon() sees to. The tolerance grows with the edge
// lengths, so nearly straight corners pass at every scale; a repeated point counts as no turn.
bool isConvex(std::span<const Vec2> loop) {
    float turned = 0;
    for (size_t i = 0, n = loop.size(); i < n; ++i) {
        Vec2 a = loop[(i + 1) % n] - loop[i], b = loop[(i + 2) % n] - loop[(i + 1) % n];
        float turn = cross(a, b);
        if (turn < -1e-5f * a.length() * b.length()) return false;
        turned += std::atan2(turn, dot(a, b));
    }
    return turned < 2 * pi + 0.1f;  // a star may turn left all the way, but twice round
}

}  // namespace

// --- outlines ---

int Painter::State::roundSteps(float radius) const {
    // Steps grow with the square root of the radius, which keeps the gap between chord and circle
    // about even: 25 pixels give 32 steps and a gap near 0.12 pixel. A multiple of four gives
    // every quarter the same whole number of steps.
    float pixels = radius / std::min(pixel.x, pixel.y);
    return std::clamp(int(2.4f * std::sqrt(std::min(pixels, 1e4f)) + 4) * 2, 8, 96) / 4 * 4;
}

void Painter::State::boxOutline(Rect box, Corners corners) {
    outline.clear();
    float most = std::min(box.w, box.h) / 2;
    auto corner = [&](Vec2 at, float radius, Vec2 inwards, int quarter) {
        // Corners are limited to half the shorter side so that they can't overlap; negative or NaN
        // radii become square.
        radius = radius > 0 ? std::min(radius, most) : 0;
        if (radius <= pixel.x / 4) {
            outline.push_back(at);
            return;
        }
        Vec2 centre = at + inwards * radius;
        int steps = roundSteps(radius) / 4;
        for (int i = 0; i <= steps; ++i) {
            float angle = (float(quarter) + float(i) / float(steps)) * pi / 2;
            Vec2 p = centre + Vec2{std::cos(angle), std::sin(angle)} * radius;
            // Where two arcs meet, as in a box as round as a circle, the end of one is the start
            // of the next and is left out. The last line of this method does the same for the
            // first and last points.
            if (outline.empty() || distance(outline.back(), p) > pixel.x / 16) outline.push_back(p);
        }
    };
    corner({box.right(), box.top()}, corners.topRight, {-1, -1}, 0);
    corner({box.x, box.top()}, corners.topLeft, {1, -1}, 1);
    corner({box.x, box.y}, corners.bottomLeft, {1, 1}, 2);
    corner({box.right(), box.y}, corners.bottomRight, {-1, 1}, 3);
    if (outline.size() > 3 && distance(outline.back(), outline.front()) < pixel.x / 16) outline.pop_back();
}

// --- shapes ---

void Painter::rect(Rect box, const Paint& paint) {
    if (!drawable(box)) return;
    // A background: covers everything, so its edges and what lies below it don't count.
    const PixelBox& clip = s.clips.back().box;
    Vec4 low = s.vertex({box.x, box.y}, 0).position, high = s.vertex({box.right(), box.top()}, 0).position;
    // Compared in pixels, with 0.01 to spare for rounding. Under perspective, rotation or
    // mirroring the test fails and the box is drawn like any other.
    bool covers = low.w == 1 && high.w == 1 && std::fabs(s.x.y) + std::fabs(s.y.x) < 1e-7f &&
                  (low.x + 1) * s.halfWidth <= float(clip.x) + 0.01f &&
                  (low.y + 1) * s.halfHeight <= float(clip.y) + 0.01f &&
                  (high.x + 1) * s.halfWidth >= float(clip.x + clip.w) - 0.01f &&
                  (high.y + 1) * s.halfHeight >= float(clip.y + clip.h) - 0.01f;
    s.boxOutline(box, 0);
    s.loop(nullptr, paint);
    bool opaque = covers && !s.batch.state.depthTest && s.batch.state.clipDepth == 0 && paint.a.a * s.tint.a >= 1 &&
                  (paint.kind == Paint::Kind::Flat || paint.b.a * s.tint.a >= 1);
    if (opaque) {
        s.batch.state.mode = Batch::Mode::Opaque;
        // The outer vertices have cover 0 for the soft edge, which must not fade when blending is
        // off.
        for (State::Soft& corner : s.soft) corner.cover = 1;
    }
    s.paint(paint);
    s.batch.state.mode = Batch::Mode::Blend;
}

void Painter::roundBox(Rect box, Corners corners, const Paint& paint) {
    if (!drawable(box)) return;
    // In the order in which softBox() numbers its corners.
    const float all[]{corners.bottomLeft, corners.bottomRight, corners.topLeft, corners.topRight};
    const float most = std::ranges::max(all), radius = std::min(most, std::min(box.w, box.h) / 2);
    std::array<bool, 4> round{};
    bool alike = true;
    // softBox() knows one radius only, so the corners must be either square or equally round: 10,
    // 10, 0, 0 qualifies, 10, 10, 5, 0 takes the outline.
    for (size_t i = 0; i < 4; ++i) round[i] = all[i] > 0, alike &= !round[i] || all[i] == most;
    if (alike && radius > 0 && s.softBox(box, {radius, radius}, paint, round)) return s.paint(paint);
    s.boxOutline(box, corners);
    s.loop(nullptr, paint);
    s.paint(paint);
}

void Painter::circle(Vec2 centre, float radius, const Paint& paint) { ellipse(centre, {radius, radius}, paint); }

void Painter::ellipse(Vec2 centre, Vec2 radii, const Paint& paint) {
    if (!drawable(Rect::centred(centre, radii * 2))) return;
    if (s.softBox(Rect::centred(centre, radii * 2), radii, paint)) return s.paint(paint);
    // Goes by the geometric mean: radii 40 and 10 get the steps of a circle of 20.
    int steps = s.roundSteps(std::sqrt(radii.x * radii.y));
    s.outline.resize(size_t(steps));
    Vec2 at{1, 0}, turn{std::cos(2 * pi / float(steps)), std::sin(2 * pi / float(steps))};
    for (Vec2& p : s.outline) {
        p = centre + at * radii;
        // Turns the unit vector on by one step, so sine and cosine are needed once rather than per
        // point.
        at = {at.x * turn.x - at.y * turn.y, at.x * turn.y + at.y * turn.x};
    }
    s.loop(nullptr, paint);
    s.paint(paint);
}

void Painter::pie(Vec2 centre, float radius, float fromDegrees, float toDegrees, const Paint& paint) {
    if (toDegrees < fromDegrees) std::swap(fromDegrees, toDegrees);
    float span = toDegrees - fromDegrees;
    // A full turn is a circle; as a pie it would have a seam from the centre to the rim.
    if (span >= 360) return circle(centre, radius, paint);
    if (!(radius > 0 && span > 0) || !finite(radius, span, fromDegrees, centre.x, centre.y)) return;
    int steps = std::max(2, int(float(s.roundSteps(radius)) * span / 360 + 1));
    // The centre comes first. It sees the whole rim, even over 180 degrees, when the shape is no
    // longer convex.
    s.outline.assign(1, centre);
    for (int i = 0; i <= steps; ++i)
        s.outline.push_back(centre + Vec2(radius, 0).rotated(fromDegrees + span * float(i) / float(steps)));
    s.loop(nullptr, paint);
    s.paint(paint);
}

void Painter::polygon(std::span<const Vec2> points, const Paint& paint) {
    if (points.size() < 3 || !drawable(points)) return;
    // Copied before loops is written below, because fill() passes points that lie in
    // s.loops.points. Points lying in s.outline itself are not allowed.
    s.outline.assign(points.begin(), points.end());
    if (signedArea(s.outline) < 0) std::reverse(s.outline.begin(), s.outline.end());
    // Seen from the gradient's centre, even a concave outline can be filled by triangles that fan
    // out from there.
    bool fromMiddle = paint.kind == Paint::Kind::Radial && seesAll(s.outline, paint.from);
    if (fromMiddle || isConvex(s.outline)) {
        s.loop(nullptr, paint);
        s.paint(paint);
    } else {
        s.loops.points = s.outline;
        s.loops.ends.assign(1, uint32_t(points.size()));
        s.fill(s.loops, paint);
    }
}

void Painter::fill(const Path& path, const Paint& paint) {
    s.loops.clear();
    for (const Path::Loop& loop : path.loops) {
        size_t count = loop.points.size();
        while (count > 1 && loop.points[count - 1] == loop.points[0]) --count;
        if (count < 3) continue;
        s.loops.points.insert(s.loops.points.end(), loop.points.begin(), loop.points.begin() + long(count));
        // Each entry is where a loop ends in the joined points: loops of 4 and 3 points give 4 and
        // 7. Loops with fewer than three points, not counting a repeated start, are left out.
        s.loops.ends.push_back(uint32_t(s.loops.points.size()));
    }
    if (s.loops.ends.size() == 1) polygon(std::span<const Vec2>(s.loops.points), paint);
    else if (drawable(s.loops.points)) s.fill(s.loops, paint);
}

void Painter::sparkle(Vec2 centre, float radius, Color color) {
    constexpr float waist = 0.13f;  // how near to the middle the sides bend in
    if (!finite(centre.x, centre.y, radius)) return;
    const int pieces = std::clamp(int(std::sqrt(std::fabs(radius) / s.pixel.x)), 3, 6);
    s.outline.clear();
    for (int quarter = 0; quarter < 4; ++quarter) {
        Vec2 from = Vec2(radius, 0).rotated(float(quarter) * 90), to = from.perpendicular();
        // The control point of a quadratic curve from one tip to the next. Halfway, each
        // coordinate is 0.25 + 0.5 * 0.13 = 0.315 of the radius, well inside the straight line's
        // 0.5.
        Vec2 bend = (from + to) * waist;
        // Stops short of the tip at t = 1, with which the next quarter begins.
        for (int i = 0; i < pieces; ++i) {
            float t = float(i) / float(pieces), u = 1 - t;
            s.outline.push_back(centre + from * (u * u) + bend * (2 * u * t) + to * (t * t));
        }
    }
    // The outline is concave, so the centre, which sees all of it, is handed over as the middle.
    s.loop(&centre, color);
    s.paint(color);
}

}  // namespace engine
