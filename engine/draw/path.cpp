/*
 * Builds loops of points, breaking each curve into straight pieces as it is added. Curves, arcs
 * and rounded corners all pass through lineTo, which opens a loop when needed and drops a point
 * equal to the last.
 */
#include "engine/draw/path.h"

namespace engine {
namespace {

/// Enough pieces for a curve of this size to look smooth in any use.
int piecesOf(float length, float scale) {
    // Called with how far a curve bends and how long it is, so only the ratio counts, not the
    // size: a quarter gives 12 pieces.
    return std::clamp(int(std::sqrt(length / std::max(scale, 1e-6f)) * 24), 6, 32);
}

}  // namespace

Path& Path::moveTo(Vec2 p) {
    loops.emplace_back().points.push_back(p);
    return *this;
}

Path& Path::lineTo(Vec2 p) {
    if (loops.empty()) return moveTo(p);
    // Drawing on after close starts a new loop at the closed one's first point.
    if (loops.back().closed) moveTo(loops.back().points.front());
    if (loops.back().points.back() != p) loops.back().points.push_back(p);
    return *this;
}

Path& Path::quadTo(Vec2 control, Vec2 p) {
    if (loops.empty()) moveTo(control);
    Vec2 from = loops.back().points.back();
    // The same curve as a cubic: 0, 3, 6 becomes 0, 2, 4, 6.
    return curveTo(from + (control - from) * (2 / 3.0f), p + (control - p) * (2 / 3.0f), p);
}

Path& Path::curveTo(Vec2 c1, Vec2 c2, Vec2 p) {
    if (loops.empty()) moveTo(c1);
    Vec2 from = loops.back().points.back();
    float reach = distance(from, c1) + distance(c1, c2) + distance(c2, p);
    // Zero when the control points sit at the thirds of a straight line.
    float bend = distance(c1, mix(from, p, 1 / 3.0f)) + distance(c2, mix(from, p, 2 / 3.0f));
    int pieces = piecesOf(bend, reach);
    for (int i = 1; i < pieces; ++i) {
        float t = float(i) / float(pieces), u = 1 - t;
        lineTo(from * (u * u * u) + c1 * (3 * u * u * t) + c2 * (3 * u * t * t) + p * (t * t * t));
    }
    return lineTo(p);
}

Path& Path::arc(Vec2 centre, float radius, float fromDegrees, float toDegrees) {
    // An arc of 90 degrees gets 12 pieces, one of 91 gets 13.
    int pieces = std::max(2, int(std::fabs(toDegrees - fromDegrees) / 7.5f + 0.99f));
    for (int i = 0; i <= pieces; ++i)
        lineTo(centre + Vec2(radius, 0).rotated(mix(fromDegrees, toDegrees, float(i) / float(pieces))));
    return *this;
}

Path Path::rounded(std::span<const Vec2> corners, float radius) {
    Path path;
    for (size_t i = 0; i < corners.size(); ++i) {
        Vec2 at = corners[i], before = corners[(i + corners.size() - 1) % corners.size()] - at,
             after = corners[(i + 1) % corners.size()] - at;
        // At most half of either edge, so that neighbouring bends can't overlap.
        float cut = std::min({radius, before.length() / 2, after.length() / 2});
        Vec2 from = at + before.normalized() * cut, to = at + after.normalized() * cut;
        // A short bend, often drawn by the hundred: a few pieces do, and fewer where the outline hardly turns.
        const float turn = pi - std::atan2(std::fabs(cross(before, after)), dot(before, after));
        // A right angle gets 4 pieces, a turn of 30 degrees 2.
        const int pieces = std::clamp(int(turn / 0.4f + 0.99f), 1, 4);
        for (int i = 0; i <= pieces; ++i) {
            const float t = float(i) / float(pieces);
            path.lineTo(mix(mix(from, at, t), mix(at, to, t), t));
        }
    }
    return path.close();
}

Path& Path::close() {
    if (loops.empty()) return *this;
    // The last point joins the first by itself, so repeats of the first are taken off.
    Loop& loop = loops.back();
    while (loop.points.size() > 1 && distance(loop.points.back(), loop.points.front()) < 1e-4f) loop.points.pop_back();
    loop.closed = true;
    return *this;
}

Path Path::blob(std::span<const Vec2> points) {
    Path path;
    size_t n = points.size();
    if (n < 3) return path;
    path.moveTo(points[0]);
    for (size_t i = 0; i < n; ++i) {
        Vec2 before = points[(i + n - 1) % n], from = points[i], to = points[(i + 1) % n], after = points[(i + 2) % n];
        // Curves meeting at a point have equal handles there, a sixth of the way between its
        // neighbours, so the outline has no kink.
        path.curveTo(from + (to - before) / 6, to - (after - from) / 6, to);
    }
    return path.close();
}

}  // namespace engine
