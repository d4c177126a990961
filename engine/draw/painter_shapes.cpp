#include <bit>
#include <utility>

#include "engine/draw/painter_state.h"

namespace engine {
namespace {

/// From this many pixels on, leaving out the texture is worth a draw call.
constexpr float largeArea = 5000;

constexpr Vec2 outwards(Vec2 along) { return {along.y, -along.x}; }  // of a counter-clockwise loop

bool seesAll(std::span<const Vec2> loop, Vec2 eye) {
    for (size_t i = 0, j = loop.size() - 1; i < loop.size(); j = i++)
        if (cross(loop[i] - loop[j], eye - loop[j]) < 0) return false;
    return true;
}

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

/// Long straight edges in pieces, for a gradient that bends across them.
void divideEdges(std::vector<Vec2>& loop, std::vector<Vec2>& scratch, float most) {
    scratch.clear();
    for (size_t i = 0, n = loop.size(); i < n; ++i) {
        Vec2 from = loop[i], to = loop[(i + 1) % n];
        int pieces = std::clamp(int(distance(from, to) / std::max(most, 1e-6f)) + 1, 1, 24);
        for (int k = 0; k < pieces; ++k) scratch.push_back(mix(from, to, float(k) / float(pieces)));
    }
    loop.swap(scratch);
}

uint32_t scaled(uint32_t color, float cover) {
    if (cover >= 1) return color;
    uint32_t k = uint32_t(cover * 256);
    return ((color & 0xFF00FF) * k >> 8 & 0xFF00FF) | ((color >> 8 & 0xFF00FF) * k & 0xFF00FF00);
}

float share(const Paint& paint, Vec2 p) {
    if (paint.kind == Paint::Kind::Radial) return distance(p, paint.from) / std::max(paint.to.x, 1e-6f);
    Vec2 axis = paint.to - paint.from;
    return dot(p - paint.from, axis) / std::max(axis.lengthSquared(), 1e-12f);
}

/// Cuts the triangles where the gradient passes `edge`, so that each side is one even slope.
void cutAt(Painter::State& s, const Paint& paint, float edge) {
    constexpr float near = 1e-3f;
    for (size_t i = 0, count = s.triangles.size(); i < count; i += 3) {
        uint32_t* t = &s.triangles[i];
        float side[3];
        int above = 0, below = 0;
        for (int k = 0; k < 3; ++k) {
            side[k] = share(paint, s.soft[t[k]].p) - edge;
            above += side[k] > near, below += side[k] < -near;
        }
        if (!above || !below) continue;
        int lone = 0;  // the corner that is by itself on its side
        while ((side[lone] > 0) == (side[(lone + 1) % 3] > 0) || (side[lone] > 0) == (side[(lone + 2) % 3] > 0)) ++lone;
        uint32_t a = t[lone], b = t[(lone + 1) % 3], c = t[(lone + 2) % 3];
        auto between = [&](uint32_t to, float other) {
            float k = side[lone] / (side[lone] - other);
            Painter::State::Soft from = s.soft[a], end = s.soft[to];
            return s.corner(mix(from.p, end.p, k), mix(from.cover, end.cover, k));
        };
        uint32_t ab = between(b, side[(lone + 1) % 3]), ac = between(c, side[(lone + 2) % 3]);
        t[0] = a, t[1] = ab, t[2] = ac;
        s.triangle(ab, b, c);
        s.triangle(ab, c, ac);
    }
}

/// Halves edges longer than `most`; neighbours halve theirs alike.
void refine(Painter::State& s, float most) {
    for (size_t i = 0; i < s.triangles.size(); i += 3)
        for (;;) {
            uint32_t* t = &s.triangles[i];
            float longest = most * most;
            int edge = -1;
            for (int k = 0; k < 3; ++k)
                if (float l = (s.soft[t[k]].p - s.soft[t[(k + 1) % 3]].p).lengthSquared(); l > longest)
                    longest = l, edge = k;
            if (edge < 0) break;
            uint32_t a = t[edge], b = t[(edge + 1) % 3], c = t[(edge + 2) % 3];
            uint32_t middle = s.corner((s.soft[a].p + s.soft[b].p) / 2, (s.soft[a].cover + s.soft[b].cover) / 2);
            t[0] = a, t[1] = middle, t[2] = c;
            s.triangle(middle, b, c);
        }
}

}  // namespace

// --- soft triangles ---

/// Adds an inner and an outer corner for each point, inner first.
void Painter::State::fringe(std::span<const Vec2> points, Vec2 inset) {
    uint32_t first = uint32_t(soft.size()), n = uint32_t(points.size());
    float cover = std::min(1.0f, inset.x / pixel.x * 2);
    Vec2 before = outwards((points[0] - points[n - 1]).normalized());
    for (uint32_t i = 0; i < n; ++i) {
        Vec2 after = outwards((points[(i + 1) % n] - points[i]).normalized());
        Vec2 side = (before + after) / std::max(1 + dot(before, after), 0.3f);
        corner(points[i] - side * inset, cover);
        corner(points[i] + side * pixel * 0.5f, 0);
        uint32_t a = first + 2 * i, b = first + 2 * ((i + 1) % n);
        triangle(a, a + 1, b + 1);
        triangle(a, b + 1, b);
        before = after;
    }
}

void Painter::State::loop(const Vec2* eye, const Paint& paint) {
    soft.clear();
    triangles.clear();
    if (outline.size() < 3) return;
    bool radial = paint.kind == Paint::Kind::Radial;
    if (radial && !eye && seesAll(outline, paint.from)) {
        eye = &paint.from;
        divideEdges(outline, dash, paint.to.x / 4);
    }
    uint32_t n = uint32_t(outline.size());
    float area = signedArea(outline), around = 0;
    for (uint32_t i = 0; i < n; ++i) around += distance(outline[i], outline[(i + 1) % n]);
    isLarge = area > largeArea * pixel.x * pixel.y;
    float room = around > 0 ? 2 * area / around : 0;  // about the radius of the largest circle inside
    fringe(outline, {std::min(pixel.x / 2, room), std::min(pixel.y / 2, room)});

    if (!eye) {
        for (uint32_t i = 2; i < n; ++i) triangle(0, 2 * i - 2, 2 * i);
        return;
    }
    // Along each ray from the gradient's middle the colour changes evenly, up to the gradient's radius.
    float cover = soft[0].cover;
    uint32_t middle = corner(*eye, cover);
    bool ringed = radial && eye == &paint.from;
    auto onRing = [&](uint32_t i) {
        Vec2 ray = soft[2 * i].p - *eye;
        float reach = ray.length();
        return ringed && reach > paint.to.x * 1.001f ? corner(*eye + ray * (paint.to.x / reach), cover) : 2 * i;
    };
    uint32_t firstRing = onRing(0), ring = firstRing;
    for (uint32_t i = 0; i < n; ++i) {
        uint32_t next = (i + 1) % n, nextRing = next ? onRing(next) : firstRing;
        triangle(middle, ring, nextRing);
        if (ring != 2 * i) triangle(ring, 2 * i, 2 * next);
        if (nextRing != 2 * next) triangle(ring, 2 * next, nextRing);
        ring = nextRing;
    }
}

void Painter::State::paint(const Paint& paint) {
    if (triangles.empty()) return;
    useWhite();
    bool flat = paint.kind == Paint::Kind::Flat;
    if (paint.kind == Paint::Kind::Linear) {
        float least = 0, most = 1;
        for (const Soft& corner : soft) {
            float t = share(paint, corner.p);
            least = std::min(least, t), most = std::max(most, t);
        }
        if (least < -0.02f) cutAt(*this, paint, 0);
        if (most > 1.02f) cutAt(*this, paint, 1);
    }
    uint32_t whole = packed(paint.a), count = uint32_t(soft.size());
    batch.state.plain = isLarge || batch.endsPlain();  // staying without the texture costs no draw call
    Batch::Room room = batch.add(count, uint32_t(triangles.size()));
    for (uint32_t i = 0; i < count; ++i) {
        const Soft& corner = soft[i];
        uint32_t color = flat ? whole : packed(mix(paint.a, paint.b, clamp01(share(paint, corner.p))));
        room.vertices[i] = vertex(corner.p, scaled(color, corner.cover));
    }
    for (uint32_t i : triangles) *room.indices++ = room.base + i;
    batch.state.plain = isLarge = false;
}

void Painter::State::paintTexture(uint32_t texture, Rect box, Color tint) {
    if (triangles.empty()) return;
    uint32_t before = std::exchange(batch.state.texture, texture);
    uint32_t color = packed(tint);
    Batch::Room room = batch.add(uint32_t(soft.size()), uint32_t(triangles.size()));
    for (const Soft& corner : soft) {
        float u = clamp01((corner.p.x - box.x) / box.w), v = clamp01((box.top() - corner.p.y) / box.h);
        *room.vertices++ = vertex(corner.p, scaled(color, corner.cover), uint16_t(u * 65535), uint16_t(v * 65535));
    }
    for (uint32_t i : triangles) *room.indices++ = room.base + i;
    batch.state.texture = before;
}

void Painter::State::fill(Loops& shape, const Paint& with) {
    if (shape.ends.empty()) return;
    uint64_t key = 1469598103934665603u;
    auto stir = [&](uint64_t v) { key = (key ^ v) * 1099511628211u, key ^= key >> 29; };
    for (Vec2 p : shape.points) stir(std::bit_cast<uint64_t>(p));
    for (uint32_t end : shape.ends) stir(end);
    auto [known, isNew] = fillings.try_emplace(key);
    Filling& filling = known->second;
    if (isNew) {
        triangulate(shape, filling.triangles);
        filling.points = shape.points;
        filling.ends = shape.ends;
    }

    soft.clear();
    triangles.clear();
    uint32_t start = 0;
    for (uint32_t end : filling.ends) {
        fringe(std::span(filling.points).subspan(start, end - start), pixel * 0.5f);
        start = end;
    }
    for (uint32_t i : filling.triangles) triangles.push_back(2 * i);
    if (with.kind == Paint::Kind::Radial) {
        Vec2 low = filling.points[0], high = low;
        for (Vec2 p : filling.points) {
            low = {std::min(low.x, p.x), std::min(low.y, p.y)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y)};
        }
        refine(*this, std::max(with.to.x / 5, distance(low, high) / 24));
    }
    paint(with);
}

// --- outlines ---

int Painter::State::roundSteps(float radius) const {
    float pixels = radius / std::min(pixel.x, pixel.y);
    return std::clamp(int(2.4f * std::sqrt(pixels) + 4) * 2, 8, 96) / 4 * 4;
}

void Painter::State::boxOutline(Rect box, Corners corners) {
    outline.clear();
    float most = std::min(box.w, box.h) / 2;
    auto corner = [&](Vec2 at, float radius, Vec2 inwards, int quarter) {
        radius = std::clamp(radius, 0.0f, most);
        if (radius <= pixel.x / 4) {
            outline.push_back(at);
            return;
        }
        Vec2 centre = at + inwards * radius;
        int steps = roundSteps(radius) / 4;
        for (int i = 0; i <= steps; ++i) {
            float angle = (float(quarter) + float(i) / float(steps)) * pi / 2;
            Vec2 p = centre + Vec2{std::cos(angle), std::sin(angle)} * radius;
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
    if (box.w <= 0 || box.h <= 0) return;
    // A background: covers everything, so its edges and what lies below it don't count.
    const PixelBox& clip = s.clips.back().box;
    Vec4 low = s.vertex({box.x, box.y}, 0).position, high = s.vertex({box.right(), box.top()}, 0).position;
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
        for (State::Soft& corner : s.soft) corner.cover = 1;
    }
    s.paint(paint);
    s.batch.state.mode = Batch::Mode::Blend;
}

void Painter::roundBox(Rect box, Corners corners, const Paint& paint) {
    if (box.w <= 0 || box.h <= 0) return;
    s.boxOutline(box, corners);
    s.loop(nullptr, paint);
    s.paint(paint);
}

void Painter::circle(Vec2 centre, float radius, const Paint& paint) { ellipse(centre, {radius, radius}, paint); }

void Painter::ellipse(Vec2 centre, Vec2 radii, const Paint& paint) {
    if (radii.x <= 0 || radii.y <= 0) return;
    int steps = s.roundSteps(std::max(radii.x, radii.y));
    s.outline.resize(size_t(steps));
    Vec2 at{1, 0}, turn{std::cos(2 * pi / float(steps)), std::sin(2 * pi / float(steps))};
    for (Vec2& p : s.outline) {
        p = centre + at * radii;
        at = {at.x * turn.x - at.y * turn.y, at.x * turn.y + at.y * turn.x};
    }
    s.loop(nullptr, paint);
    s.paint(paint);
}

void Painter::pie(Vec2 centre, float radius, float fromDegrees, float toDegrees, const Paint& paint) {
    if (toDegrees < fromDegrees) std::swap(fromDegrees, toDegrees);
    float span = toDegrees - fromDegrees;
    if (span >= 360) return circle(centre, radius, paint);
    if (radius <= 0 || span <= 0) return;
    int steps = std::max(2, int(float(s.roundSteps(radius)) * span / 360 + 1));
    s.outline.assign(1, centre);
    for (int i = 0; i <= steps; ++i)
        s.outline.push_back(centre + Vec2(radius, 0).rotated(fromDegrees + span * float(i) / float(steps)));
    s.loop(nullptr, paint);
    s.paint(paint);
}

void Painter::polygon(std::span<const Vec2> points, const Paint& paint) {
    if (points.size() < 3) return;
    s.outline.assign(points.begin(), points.end());
    if (signedArea(s.outline) < 0) std::reverse(s.outline.begin(), s.outline.end());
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
        s.loops.ends.push_back(uint32_t(s.loops.points.size()));
    }
    if (s.loops.ends.size() == 1) polygon(std::span<const Vec2>(s.loops.points), paint);
    else s.fill(s.loops, paint);
}

void Painter::sparkle(Vec2 centre, float radius, Color color) {
    constexpr float waist = 0.13f;  // how near to the middle the sides bend in
    s.outline.clear();
    for (int quarter = 0; quarter < 4; ++quarter) {
        Vec2 from = Vec2(radius, 0).rotated(float(quarter) * 90), to = from.perpendicular();
        Vec2 bend = (from + to) * waist;
        for (int i = 0; i < 6; ++i) {
            float t = float(i) / 6, u = 1 - t;
            s.outline.push_back(centre + from * (u * u) + bend * (2 * u * t) + to * (t * t));
        }
    }
    s.loop(&centre, color);
    s.paint(color);
}

// --- bands ---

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
            triangle(at - 4 + k, at + k, at - 3 + k);
            triangle(at - 3 + k, at + k, at + 1 + k);
        }
    bandOpen = true;
}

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
    s.outline.clear();
    for (Vec2 p : points)
        if (s.outline.empty() || distance(p, s.outline.back()) > s.pixel.x / 32) s.outline.push_back(p);
    while (closed && s.outline.size() > 1 && distance(s.outline.front(), s.outline.back()) < s.pixel.x / 32)
        s.outline.pop_back();
    const std::vector<Vec2>& way = s.outline;
    size_t n = way.size();
    if (n == 0 || width <= 0) return;
    if (n == 1) return circle(Vec2(way[0]), width / 2, paint);
    if (n == 2) closed = false;

    float half = width / 2, cover = std::min(1.0f, width / s.pixel.x);
    half = std::max(half, s.pixel.x / 2);
    s.soft.clear();
    s.triangles.clear();
    s.bandOpen = false;
    auto along = [&](size_t i) { return (way[(i + 1) % n] - way[i % n]).normalized(); };
    if (!closed) s.cap(way[0], -along(0), half, true, cover);
    size_t first = closed ? 0 : 1, last = closed ? n : n - 2;
    float finest = 2 * pi / float(s.roundSteps(half));
    for (size_t i = first; i <= last; ++i) {
        Vec2 p = way[i % n], in = along(i + n - 1), out = along(i);
        Vec2 sideIn = in.perpendicular(), sideOut = out.perpendicular();
        float bend = std::atan2(cross(in, out), dot(in, out));
        Vec2 middle = (sideIn + sideOut) / std::max(1 + dot(sideIn, sideOut), 0.05f);
        if (std::fabs(bend) < 0.35f) {
            s.section(p + middle * half, middle, p - middle * half, -middle, cover);
            continue;
        }
        float shortest = std::min(distance(p, way[(i + n - 1) % n]), distance(p, way[(i + 1) % n]));
        bool fits = middle.length() * half < shortest;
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
    if (toDegrees < fromDegrees) std::swap(fromDegrees, toDegrees);
    float span = std::min(toDegrees - fromDegrees, 360.0f);
    if (radius <= 0 || width <= 0 || span <= 0) return;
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
        s.section(centre + out * (radius - half), -out, centre + out * (radius + half), out, cover);
    }
    if (roundEnds) s.cap(centre + end * radius, end.perpendicular(), half, false, cover);
    s.paint(paint);
}

void Painter::ring(Vec2 centre, float radius, float width, const Paint& paint) {
    arc(centre, radius, width, 0, 360, paint, false);
}

void Painter::dashedBox(Rect box, float corner, float width, float dash, const Paint& paint) {
    s.boxOutline(box, corner);
    std::vector<Vec2>& way = s.loops.points;  // line() needs the outline's memory itself
    way = s.outline;
    way.push_back(way.front());
    float around = 0;
    for (size_t i = 1; i < way.size(); ++i) around += distance(way[i - 1], way[i]);
    int dashes = std::max(4, int(around / (dash * 1.75f) + 0.5f));
    float pitch = around / float(dashes), drawn = std::max(0.0f, pitch * 0.58f - width / 2);

    std::vector<Vec2>& piece = s.dash;
    size_t at = 1;
    float passed = 0;  // up to way[at - 1]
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
        size_t next = at;
        Vec2 end = point(from + drawn);
        for (; next < at; ++next) piece.push_back(way[next]);
        piece.push_back(end);
        line(piece, width, paint);
    }
}

// --- soft pieces ---

const AtlasSpot& Painter::State::disc() {
    if (atlas.use(discSpot)) return discSpot;
    constexpr int size = 128;
    std::vector<uint8_t> pixels(size * size * 4);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            float far = Vec2(float(x) + 0.5f - size / 2, float(y) + 0.5f - size / 2).length() / (size / 2 - 1);
            std::fill_n(&pixels[size_t(y * size + x) * 4], 4, uint8_t(255 * (1 - smoothstep(0, 1, far)) + 0.5f));
        }
    return discSpot = atlas.add(size, size, pixels.data());
}

/// The blurred corner of a box: from `blur` outside of it to corner + blur inside. v runs like u, inwards.
/// All in units of the blur; boxes too small for their middle to be dark have textures of their own.
const AtlasSpot& Painter::State::shadowCorner(float cornerShare, Vec2 halfSize) {
    auto steps = [&](float v) { return int(std::min(v, cornerShare + 1.5f) * 8 + 0.5f); };
    int corners = int(cornerShare * 8 + 0.5f), halfX = steps(halfSize.x), halfY = steps(halfSize.y);
    AtlasSpot& spot = shadows[corners | halfX << 10 | halfY << 20];
    if (atlas.use(spot)) return spot;

    constexpr int size = 32, margin = 24, wide = size + 2 * margin;
    float corner = float(corners) / 8, perUnit = size / (corner + 2), sigma = perUnit / 2;
    Vec2 half{float(halfX) / 8, float(halfY) / 8};
    if (halfX == steps(1e9f)) half.x = 1e9f;
    if (halfY == steps(1e9f)) half.y = 1e9f;
    std::vector<float> mask(wide * wide), blurred(wide * wide);
    for (int y = 0; y < wide; ++y)
        for (int x = 0; x < wide; ++x) {
            Vec2 p{(float(x - margin) + 0.5f) / perUnit - 1, (float(y - margin) + 0.5f) / perUnit - 1};
            p = {std::min(p.x, 2 * half.x - p.x), std::min(p.y, 2 * half.y - p.y)};
            Vec2 toCentre{std::max(0.0f, corner - p.x), std::max(0.0f, corner - p.y)};
            float inside = corner > 0 ? corner - toCentre.length() : std::min(p.x, p.y);
            mask[size_t(y * wide + x)] = clamp01(inside * perUnit + 0.5f);
        }
    int reach = std::min(int(sigma * 3) + 1, margin);
    std::vector<float> weight(size_t(reach) + 1);
    float sum = 0;
    for (int i = -reach; i <= reach; ++i) sum += std::exp(-float(i * i) / (2 * sigma * sigma));
    for (int i = 0; i <= reach; ++i) weight[size_t(i)] = std::exp(-float(i * i) / (2 * sigma * sigma)) / sum;
    for (int pass = 0; pass < 2; ++pass) {
        int step = pass ? wide : 1;
        for (int y = 0; y < wide; ++y)
            for (int x = 0; x < wide; ++x) {
                int along = pass ? y : x;
                float value = 0;
                for (int i = -reach; i <= reach; ++i)
                    value += weight[size_t(std::abs(i))] *
                             mask[size_t(y * wide + x + (std::clamp(along + i, 0, wide - 1) - along) * step)];
                blurred[size_t(y * wide + x)] = value;
            }
        mask.swap(blurred);
    }
    std::vector<uint8_t> pixels(size * size * 4);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
            std::fill_n(&pixels[size_t(y * size + x) * 4], 4,
                        uint8_t(mask[size_t((y + margin) * wide + x + margin)] * 255 + 0.5f));
    return spot = atlas.add(size, size, pixels.data());
}

void Painter::shadow(Rect box, float corner, float blur, Color color) {
    if (box.w <= 0 || box.h <= 0) return;
    blur = std::max(blur, s.pixel.x);
    corner = std::min(corner, std::min(box.w, box.h) / 2);
    const AtlasSpot& spot = s.shadowCorner(std::min(corner / blur, 32.0f), Vec2{box.w, box.h} / (2 * blur));
    s.usePage(spot.page);

    float reach = corner + 2 * blur;
    // Half a texel inside, where neighbours don't shine in.
    auto along = [&](float inwards, uint16_t from, uint16_t to) {
        return uint16_t(mix(float(from) + Atlas::halfTexel, float(to) - Atlas::halfTexel, clamp01(inwards / reach)));
    };
    float stepX = std::min(corner + blur, box.w / 2), stepY = std::min(corner + blur, box.h / 2);
    float xs[4]{box.x - blur, box.x + stepX, box.right() - stepX, box.right() + blur};
    float ys[4]{box.y - blur, box.y + stepY, box.top() - stepY, box.top() + blur};
    uint16_t us[4], vs[4];
    us[0] = us[3] = along(0, spot.u0, spot.u1), us[1] = us[2] = along(stepX + blur, spot.u0, spot.u1);
    vs[0] = vs[3] = along(0, spot.v0, spot.v1), vs[1] = vs[2] = along(stepY + blur, spot.v0, spot.v1);
    uint32_t packed = s.packed(color);
    Batch::Room room = s.batch.add(16, 54);
    for (uint32_t y = 0; y < 4; ++y)
        for (uint32_t x = 0; x < 4; ++x) {
            room.vertices[y * 4 + x] = s.vertex({xs[x], ys[y]}, packed, us[x], vs[y]);
            if (x == 3 || y == 3) continue;
            uint32_t i = room.base + y * 4 + x;
            for (uint32_t k : {i, i + 1, i + 5, i, i + 5, i + 4}) *room.indices++ = k;
        }
}

void Painter::glow(Vec2 centre, Vec2 radii, Color color) {
    const AtlasSpot& spot = s.disc();
    s.usePage(spot.page);
    uint32_t packed = s.packed(color);
    FlatVertex* v = s.batch.addQuad();
    v[0] = s.vertex({centre.x - radii.x, centre.y - radii.y}, packed, spot.u0, spot.v1);
    v[1] = s.vertex({centre.x + radii.x, centre.y - radii.y}, packed, spot.u1, spot.v1);
    v[2] = s.vertex({centre.x + radii.x, centre.y + radii.y}, packed, spot.u1, spot.v0);
    v[3] = s.vertex({centre.x - radii.x, centre.y + radii.y}, packed, spot.u0, spot.v0);
}

}  // namespace engine
