/*
 * Builds lines and arcs as bands: each cross-section adds four vertices to soft and is joined by
 * triangles to the one before. A band starts with soft and triangles cleared and bandOpen false,
 * runs through an optional cap, the sections and another cap, and ends with paint(). Strokes,
 * rings and dashed boxes are reduced to line() or arc(). The buffers are shared by all calls, so a
 * band must be painted before the next is begun.
 */
#include "engine/draw/painter_state.h"

// Lines and arcs: bands of cross-sections, one after another.
namespace engine {

// The cover runs 0, cover, cover, 0 across the band, which fades each edge over one pixel, half
// outside and half inside. The inset stops at the middle, so that the inner points of a thin band
// don't cross.
void Painter::State::section(Vec2 left, Vec2 leftNormal, Vec2 right, Vec2 rightNormal, float cover) {
    Vec2 half = pixel * 0.5f;
    float reach = distance(left, right) / 2;
    Vec2 inset{std::min(half.x, reach), std::min(half.y, reach)};
    uint32_t at = uint32_t(soft.size());
    corner(left + leftNormal * half, 0);
    corner(left - leftNormal * inset, cover);
    corner(right - rightNormal * inset, cover);
    corner(right + rightNormal * half, 0);
    if (bandOpen)
        for (uint32_t k = 0; k < 3; ++k) {
            // Relies on the last four vertices being the previous section: with at = 4, the first
            // strip is 0, 4, 1 and 1, 4, 5.
            triangle(at - 4 + k, at + k, at - 3 + k);
            triangle(at - 3 + k, at + k, at + 1 + k);
        }
    bandOpen = true;
}

// Sweeps a quarter turn while both sides mirror each other, which makes a half circle. The first
// cap grows from its tip to full width, the last one shrinks back to its tip. At the start
// `outwards` points against the line, so aside is flipped to keep left on the left.
void Painter::State::cap(Vec2 end, Vec2 outwards, float half, bool first, float cover) {
    int steps = std::max(2, roundSteps(half) / 4);
    for (int i = 0; i <= steps; ++i) {
        float angle = float(first ? i : steps - i) / float(steps) * pi / 2;
        Vec2 along = outwards * std::cos(angle), aside = outwards.perpendicular() * std::sin(angle);
        if (first) aside = -aside;
        section(end + (along + aside) * half, along + aside, end + (along - aside) * half, along - aside, cover);
    }
}

void Painter::line(std::span<const Vec2> points, float width, const Paint& paint, bool closed) {
    // `points` must not lie in s.outline, which is emptied here before they are read. Points
    // within 1/32 pixel of the last one kept are skipped, as they would give no dependable
    // direction.
    s.outline.clear();
    for (Vec2 p : points)
        if (s.outline.empty() || distance(p, s.outline.back()) > s.pixel.x / 32) s.outline.push_back(p);
    while (closed && s.outline.size() > 1 && distance(s.outline.front(), s.outline.back()) < s.pixel.x / 32)
        s.outline.pop_back();
    const std::vector<Vec2>& way = s.outline;
    size_t n = way.size();
    if (n == 0 || !(width > 0) || !finite(width) || !drawable(way)) return;
    if (n == 1) return circle(Vec2(way[0]), width / 2, paint);
    if (n == 2) closed = false;

    // A line thinner than a pixel is drawn one pixel wide but fainter: a width of 0.25 pixel gets
    // cover 0.25 and half 0.5 pixel.
    float half = width / 2, cover = std::min(1.0f, width / s.pixel.x);
    half = std::max(half, s.pixel.x / 2);
    // A single straight piece is a rounded box lying along x: length 10 and width 2 reach from -1
    // to 11. Its vertices are then turned and moved onto the line.
    if (n == 2 && s.softBox({-half, -half, distance(way[0], way[1]) + width, width}, {half, half}, paint)) {
        const Vec2 from = way[0], along = (way[1] - from).normalized(), aside = along.perpendicular();
        for (State::Soft& corner : s.soft) corner.p = from + along * corner.p.x + aside * corner.p.y;
        return s.paint(paint);
    }
    s.soft.clear();
    s.triangles.clear();
    s.bandOpen = false;
    auto along = [&](size_t i) { return (way[(i + 1) % n] - way[i % n]).normalized(); };
    if (!closed) s.cap(way[0], -along(0), half, true, cover);
    // The caps supply the end sections of an open line, so only inner points remain; with two
    // points the loop doesn't run. A closed line visits point 0 again at i = n, which shuts the
    // band.
    size_t first = closed ? 0 : 1, last = closed ? n : n - 2;
    float finest = 2 * pi / float(s.roundSteps(half));
    for (size_t i = first; i <= last; ++i) {
        Vec2 p = way[i % n], in = along(i + n - 1), out = along(i);
        Vec2 sideIn = in.perpendicular(), sideOut = out.perpendicular();
        float bend = std::atan2(cross(in, out), dot(in, out));
        // The mitre, as long as 1 / cos of half the bend: at a right angle the sum is 1.41 long
        // and the dot product 0, giving 1.41. The lower limit keeps a line that turns right back
        // from shooting off to infinity.
        Vec2 middle = (sideIn + sideOut) / std::max(1 + dot(sideIn, sideOut), 0.05f);
        if (std::fabs(bend) < 0.35f) {
            s.section(p + middle * half, middle, p - middle * half, -middle, cover);
            continue;
        }
        float shortest = std::min(distance(p, way[(i + n - 1) % n]), distance(p, way[(i + 1) % n]));
        // If the mitre reaches past a neighbouring segment, the inner edge would stick out beyond
        // it; then both edges swing round together and overlap instead.
        bool fits = middle.length() * half < shortest;
        // With 32 steps to the circle, a right angle gets 8 steps, so 9 sections. On a left bend
        // the left edge is the inner one and the right edge swings round, otherwise the reverse.
        int steps = std::max(1, int(std::fabs(bend) / finest + 0.5f));
        for (int k = 0; k <= steps; ++k) {
            Vec2 side = sideIn.rotated(toDegrees(bend * float(k) / float(steps)));
            Vec2 inner = fits ? middle : side;
            if (bend > 0) s.section(p + inner * half, inner, p - side * half, -side, cover);
            else s.section(p + side * half, side, p - inner * half, -inner, cover);
        }
    }
    if (!closed) s.cap(way[n - 1], along(n - 2), half, false, cover);
    s.paint(paint);
}

void Painter::stroke(const Path& path, float width, const Paint& paint) {
    for (const Path::Loop& loop : path.loops) line(loop.points, width, paint, loop.closed);
}

void Painter::arc(Vec2 centre, float radius, float width, float fromDegrees, float toDegrees, const Paint& paint,
                  bool roundEnds) {
    // The order of the angles doesn't matter, and nothing wraps: 350 to 10 covers the 340 degrees
    // between them, not the short 20 across zero.
    if (toDegrees < fromDegrees) std::swap(fromDegrees, toDegrees);
    float span = std::min(toDegrees - fromDegrees, 360.0f);
    if (!(radius > 0 && width > 0 && span > 0) || !finite(centre.x, centre.y, radius, width, fromDegrees)) return;
    float half = std::max(width, s.pixel.x) / 2, cover = std::min(1.0f, width / s.pixel.x);
    int steps = std::max(1, int(float(s.roundSteps(radius + half)) * span / 360 + 0.99f));
    roundEnds = roundEnds && span < 360;
    s.soft.clear();
    s.triangles.clear();
    s.bandOpen = false;
    auto ray = [&](float degrees) { return Vec2(1, 0).rotated(degrees); };
    Vec2 start = ray(fromDegrees), end = ray(fromDegrees + span);
    if (roundEnds) s.cap(centre + start * radius, -start.perpendicular(), half, true, cover);
    for (int i = 0; i <= steps; ++i) {
        Vec2 out = ray(fromDegrees + span * float(i) / float(steps));
        // Angles grow counter-clockwise, so the side towards the centre is the left one, as
        // section() and the caps expect.
        s.section(centre + out * (radius - half), -out, centre + out * (radius + half), out, cover);
    }
    if (roundEnds) s.cap(centre + end * radius, end.perpendicular(), half, false, cover);
    s.paint(paint);
}

void Painter::ring(Vec2 centre, float radius, float width, const Paint& paint) {
    arc(centre, radius, width, 0, 360, paint, false);
}

void Painter::dashedBox(Rect box, float corner, float width, float dash, const Paint& paint) {
    if (!drawable(box)) return;
    s.boxOutline(box, corner);
    std::vector<Vec2>& way = s.loops.points;  // line() needs the outline's memory itself
    way = s.outline;
    way.push_back(way.front());
    float around = 0;
    for (size_t i = 1; i < way.size(); ++i) around += distance(way[i - 1], way[i]);
    // Limited as a float: one beyond all ints becomes another int on each processor.
    int dashes = int(std::min(1000.0f, std::max(4.0f, around / (dash * 1.75f) + 0.5f)));
    // The count is rounded so that the dashes close evenly. Around 70 with dash 4 gives 10 dashes
    // of pitch 7; with width 2, 3.06 of each is drawn, to which the round ends add. Very wide
    // lines come down to dots.
    float pitch = around / float(dashes), drawn = std::max(0.0f, pitch * 0.58f - width / 2);

    std::vector<Vec2>& piece = s.dash;
    size_t at = 1;
    float passed = 0;  // up to way[at - 1]
    // `at` and `passed` only move forward, so distances must be asked for in rising order; the
    // whole outline is walked once.
    auto point = [&](float distanceAlong) {
        while (at + 1 < way.size() && passed + distance(way[at - 1], way[at]) < distanceAlong) {
            passed += distance(way[at - 1], way[at]);
            ++at;
        }
        float length = distance(way[at - 1], way[at]);
        return mix(way[at - 1], way[at], length > 0 ? (distanceAlong - passed) / length : 0);
    };
    for (int i = 0; i < dashes; ++i) {
        float from = float(i) * pitch;
        piece.assign(1, point(from));
        // Corners that `at` passes between the two ends of a dash are put in between, so the dash
        // bends round them.
        size_t next = at;
        Vec2 end = point(from + drawn);
        for (; next < at; ++next) piece.push_back(way[next]);
        piece.push_back(end);
        line(piece, width, paint);
    }
}

}  // namespace engine
