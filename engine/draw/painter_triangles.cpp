/*
 * Shapes are gathered as corners with a cover value in `soft` and index triples in `triangles`,
 * then copied into the batch with colour or texture coordinates. Convex or star-like outlines
 * become a fan, while free shapes with holes are triangulated once and kept by their points. Both
 * get the same rim, whose inner and outer corners alternate, so the inner corner of point i is
 * found at twice i. Gathering has to begin with empty lists for that numbering to hold. Gradients
 * are worked out per corner, which is why triangles are cut or halved where the colour would not
 * run evenly.
 */
#include <bit>
#include <utility>

#include "engine/draw/painter_state.h"

// Turns an outline into triangles with a soft edge, and paints them.
namespace engine {

namespace {

/// From this many pixels on, leaving out the texture is worth a draw call.
constexpr float largeArea = 5000;

constexpr Vec2 outwards(Vec2 along) { return {along.y, -along.x}; }  // of a counter-clockwise loop

/// Long straight edges in pieces, for a gradient that bends across them.
void divideEdges(std::vector<Vec2>& loop, std::vector<Vec2>& scratch, float most) {
    scratch.clear();
    // Each edge adds its start and inner points but not its end, which the next edge adds. An edge
    // of 10 with `most` at 4 makes 3 pieces.
    for (size_t i = 0, n = loop.size(); i < n; ++i) {
        Vec2 from = loop[i], to = loop[(i + 1) % n];
        int pieces = std::clamp(int(distance(from, to) / std::max(most, 1e-6f)) + 1, 1, 24);
        for (int k = 0; k < pieces; ++k) scratch.push_back(mix(from, to, float(k) / float(pieces)));
    }
    loop.swap(scratch);
}

// Scales all four channels alike, as premultiplied colours need, two at a time with a free byte
// between them for the product. A cover of 0.5 gives 128, turning 255 into 127.
uint32_t scaled(uint32_t color, float cover) {
    if (cover >= 1) return color;
    uint32_t k = uint32_t(cover * 256);
    return ((color & 0xFF00FF) * k >> 8 & 0xFF00FF) | ((color >> 8 & 0xFF00FF) * k & 0xFF00FF00);
}

// Gives 0 at the gradient's start and 1 at its end, unclamped. For a radial one `to.x` is the
// radius. Along a line from (0, 0) to (10, 0), the point (5, 3) gives 0.5.
float share(const Paint& paint, Vec2 p) {
    if (paint.kind == Paint::Kind::Radial) return distance(p, paint.from) / std::max(paint.to.x, 1e-6f);
    Vec2 axis = paint.to - paint.from;
    return dot(p - paint.from, axis) / std::max(axis.lengthSquared(), 1e-12f);
}

/// Cuts the triangles where the gradient passes `edge`, so that each side is one even slope.
void cutAt(Painter::State& s, const Paint& paint, float edge) {
    constexpr float near = 1e-3f;
    // The count is taken beforehand, since the pieces added below already lie on one side of the
    // edge.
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
        // Taking the other two in turn keeps the triangle's winding. The search above ends because
        // there are corners on both sides.
        uint32_t a = t[lone], b = t[(lone + 1) % 3], c = t[(lone + 2) % 3];
        auto between = [&](uint32_t to, float other) {
            // Sides of 0.25 and -0.75 put the cut a quarter of the way along. The corners are
            // copied first because push_back may move the vector they sit in.
            float k = side[lone] / (side[lone] - other);
            const Painter::State::Soft from = s.soft[a], end = s.soft[to];
            s.soft.push_back(
                {mix(from.p, end.p, k), mix(from.cover, end.cover, k), mix(from.u, end.u, k), mix(from.v, end.v, k)});
            return uint32_t(s.soft.size() - 1);
        };
        uint32_t ab = between(b, side[(lone + 1) % 3]), ac = between(c, side[(lone + 2) % 3]);
        // The tip takes the old triangle's place and the remaining four-sided part becomes two
        // more. Writing through `t` must come first, as adding triangles may move the storage it
        // points into.
        t[0] = a, t[1] = ab, t[2] = ac;
        s.triangle(ab, b, c);
        s.triangle(ab, c, ac);
    }
}

/// Halves edges longer than `most`; neighbours halve theirs alike.
void refine(Painter::State& s, float most) {
    for (size_t i = 0; i < s.triangles.size(); i += 3)
        for (;;) {
            // Fetched anew each round, since adding a triangle may move the list. The outer loop
            // reads the size again each time, so added halves are refined too.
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

/// Adds an inner and an outer corner for each point, inner first.
void Painter::State::fringe(std::span<const Vec2> points, Vec2 inset) {
    uint32_t first = uint32_t(soft.size()), n = uint32_t(points.size());
    // An inset of half a pixel gives full cover, a quarter gives 0.5: shapes too thin for the
    // whole inset turn fainter instead.
    float cover = std::min(1.0f, inset.x / pixel.x * 2);
    Vec2 before = outwards((points[0] - points[n - 1]).normalized());
    for (uint32_t i = 0; i < n; ++i) {
        Vec2 after = outwards((points[(i + 1) % n] - points[i]).normalized());
        // Lengthens the corner's direction so that both edges move by the full inset: at a right
        // angle, (0, -1) and (1, 0) give (1, -1). The floor of 0.3 keeps sharp corners from
        // shooting out, to about 2.6 times at most.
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
    // A fan from the gradient's middle only works if every corner is visible from there. Otherwise
    // the fan starts at the first corner.
    if (radial && !eye && seesAll(outline, paint.from)) {
        eye = &paint.from;
        divideEdges(outline, dash, paint.to.x / 4);
    }
    uint32_t n = uint32_t(outline.size());
    float area = signedArea(outline), around = 0;
    for (uint32_t i = 0; i < n; ++i) around += distance(outline[i], outline[(i + 1) % n]);
    isLarge = area > largeArea * pixel.x * pixel.y;
    // For a circle this is exactly the radius; a square of side 10 gives 200 / 40 = 5.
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
        // With a radius of 10 and a corner 40 away, the ring corner lies a quarter along the ray.
        // Corners inside the radius, or barely beyond it, serve as their own ring corner, which
        // avoids slivers.
        return ringed && reach > paint.to.x * 1.001f ? corner(*eye + ray * (paint.to.x / reach), cover) : 2 * i;
    };
    // Kept for the last piece to close on, as asking again would add a second corner at the same
    // place.
    uint32_t firstRing = onRing(0), ring = firstRing;
    for (uint32_t i = 0; i < n; ++i) {
        uint32_t next = (i + 1) % n, nextRing = next ? onRing(next) : firstRing;
        triangle(middle, ring, nextRing);
        if (ring != 2 * i) triangle(ring, 2 * i, 2 * next);
        if (nextRing != 2 * next) triangle(ring, 2 * next, nextRing);
        ring = nextRing;
    }
}

bool Painter::State::isOutOfSight() const {
    // With perspective the box test below doesn't hold, so the shape counts as visible.
    if (x.w != 0 || y.w != 0 || origin.w != 1) return false;
    Vec2 low = soft[0].p, high = low;
    for (const Soft& corner : soft) {
        low = {std::min(low.x, corner.p.x), std::min(low.y, corner.p.y)};
        high = {std::max(high.x, corner.p.x), std::max(high.y, corner.p.y)};
    }
    const Vec2 reach = (high - low) / 2;
    const Vec4 middle = vertex((low + high) / 2, 0).position;
    const auto misses = [](float at, float far, float halfScreen, int from, int size) {
        return (at + far + 1) * halfScreen < float(from) || (at - far + 1) * halfScreen > float(from + size);
    };
    const PixelBox& open = batch.state.scissor;
    // Adding the absolute parts of both axes gives half the extent of the box even when it is
    // turned.
    return misses(middle.x, std::fabs(x.x) * reach.x + std::fabs(y.x) * reach.y, halfWidth, open.x, open.w) ||
           misses(middle.y, std::fabs(x.y) * reach.x + std::fabs(y.y) * reach.y, halfHeight, open.y, open.h);
}

void Painter::State::paint(const Paint& paint) {
    // The empty test must come first, because isOutOfSight reads the first corner.
    if (triangles.empty() || isOutOfSight()) {
        isLarge = textured = false;
        return;
    }
    useWhite();
    bool flat = paint.kind == Paint::Kind::Flat;
    if (paint.kind == Paint::Kind::Linear) {
        float least = 0, most = 1;
        for (const Soft& corner : soft) {
            float t = share(paint, corner.p);
            least = std::min(least, t), most = std::max(most, t);
        }
        const float slack = textured ? 0.1f : 0.02f;  // textures reach out farther round a shape
        // Colour stops changing at shares 0 and 1, but the triangles blend evenly between corners.
        // Uncut, one reaching from -1 to 1 would start to change at its far corner instead of
        // halfway.
        if (least < -slack) cutAt(*this, paint, 0);
        if (most > 1 + slack) cutAt(*this, paint, 1);
    }
    // Counted after the cuts, which add corners.
    uint32_t whole = packed(paint.a), count = uint32_t(soft.size());
    batch.state.plain = !textured && (isLarge || batch.endsPlain());  // staying without the texture costs no draw call
    Batch::Room room = batch.add(count, uint32_t(triangles.size()));
    for (uint32_t i = 0; i < count; ++i) {
        const Soft& corner = soft[i];
        uint32_t color = flat ? whole : packed(mix(paint.a, paint.b, clamp01(share(paint, corner.p))));
        room.vertices[i] = vertex(corner.p, scaled(color, corner.cover), uint16_t(corner.u), uint16_t(corner.v));
    }
    for (uint32_t i : triangles) *room.indices++ = room.base + i;
    batch.state.plain = isLarge = textured = false;
}

void Painter::State::paintTexture(uint32_t texture, Rect box, Color tint) {
    if (triangles.empty()) return;
    uint32_t before = std::exchange(batch.state.texture, texture);
    uint32_t color = packed(tint);
    Batch::Room room = batch.add(uint32_t(soft.size()), uint32_t(triangles.size()));
    for (const Soft& corner : soft) {
        // v runs down from the box's top: in a box from 0 to 20, height 15 gives 0.25. Clamping is
        // for the rim's outer corners, which may lie outside the box.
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
    // Where the loops end counts too, so the same points divided otherwise get their own entry.
    for (uint32_t end : shape.ends) stir(end);
    auto [known, isNew] = fillings.try_emplace(key);
    Filling& filling = known->second;
    if (isNew) {
        triangulate(shape, filling.triangles);
        // Copied after triangulate has run, so the rim follows the points as it left them.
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
        // A radius of 50 and a diagonal of 480 allow edges of 20, if a pixel is no larger. The
        // lower bounds keep a tiny radius in a big shape from making endless triangles.
        refine(*this, std::max({with.to.x / 5, distance(low, high) / 24, pixel.x, pixel.y}));
    }
    paint(with);
}

}  // namespace engine
