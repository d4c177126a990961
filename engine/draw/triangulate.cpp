/*
 * Fills closed loops with triangles by clipping ears. triangulate finds from the nesting depth
 * which loops are filled and which are holes, orients them, splices the holes of each filled loop
 * into its ring with bridge, and hands the ring to cutEars. Rings hold indices into the shared
 * points, so a bridge repeats indices and adds no points.
 */
#include "engine/draw/triangulate.h"

namespace engine {
namespace {

// Counts the edges crossed to the right of p. The strict comparison on both ends counts a corner
// at p's height once, and it skips level edges, whose division would be by zero.
bool contains(std::span<const Vec2> loop, Vec2 p) {
    bool inside = false;
    for (size_t i = 0, j = loop.size() - 1; i < loop.size(); j = i++)
        if ((loop[i].y > p.y) != (loop[j].y > p.y) &&
            p.x < (loop[j].x - loop[i].x) * (p.y - loop[i].y) / (loop[j].y - loop[i].y) + loop[i].x)
            inside = !inside;
    return inside;
}

// Needs a, b, c counter-clockwise. Points on an edge count as inside.
bool inTriangle(Vec2 a, Vec2 b, Vec2 c, Vec2 p) {
    return cross(b - a, p - a) >= 0 && cross(c - b, p - b) >= 0 && cross(a - c, p - c) >= 0;
}

/// Cuts off one ear after another. `ring` is counter-clockwise and may touch itself along bridges.
void cutEars(const std::vector<Vec2>& points, std::vector<uint32_t>& ring, std::vector<uint32_t>& triangles) {
    // `refused` counts the corners turned down since the last cut. Past a full round one is cut
    // regardless, so the ring keeps shrinking and the loop ends.
    size_t at = 0, refused = 0;
    while (ring.size() > 3) {
        size_t n = ring.size();
        at %= n;
        uint32_t ia = ring[(at + n - 1) % n], ib = ring[at], ic = ring[(at + 1) % n];
        Vec2 a = points[ia], b = points[ib], c = points[ic];
        float turn = cross(b - a, c - b);
        bool ear = turn > 0;
        for (size_t k = 0; ear && k < n; ++k) {
            Vec2 p = points[ring[k]];
            // A bridge puts the same place into the ring twice, so points that coincide with a
            // corner of the ear must not block it.
            if (ring[k] != ia && ring[k] != ib && ring[k] != ic && p != a && p != b && p != c && inTriangle(a, b, c, p))
                ear = false;
        }
        // When nothing is an ear the outline crosses itself: go on with what there is.
        if (ear || turn == 0 || refused > n) {
            // A straight corner has no area and leaves the ring without a triangle.
            if (turn != 0) triangles.insert(triangles.end(), {ia, ib, ic});
            ring.erase(ring.begin() + long(at));
            refused = 0;
        } else {
            ++at, ++refused;
        }
    }
    if (ring.size() == 3) triangles.insert(triangles.end(), ring.begin(), ring.end());
}

/// Joins a hole to the ring by a bridge to a corner that sees the hole's rightmost point.
void bridge(const std::vector<Vec2>& points, std::vector<uint32_t>& ring, uint32_t from, uint32_t to) {
    uint32_t right = from;
    for (uint32_t i = from; i < to; ++i)
        if (points[i].x > points[right].x) right = i;
    Vec2 eye = points[right];

    float nearest = 1e30f;
    size_t corner = ring.size();
    for (size_t i = 0; i < ring.size(); ++i) {
        Vec2 a = points[ring[i]], b = points[ring[(i + 1) % ring.size()]];
        if (a.y > eye.y || b.y < eye.y || a.y == b.y) continue;  // upward edges are those that see leftwards
        float x = a.x + (eye.y - a.y) * (b.x - a.x) / (b.y - a.y);
        if (x >= eye.x && x < nearest) nearest = x, corner = a.x > b.x ? i : (i + 1) % ring.size();
    }
    if (corner == ring.size()) return;
    Vec2 hit{nearest, eye.y}, candidate = points[ring[corner]];
    // Ring corners inside the triangle of eye, hit and candidate may block the view. The one seen
    // at the flattest angle takes the candidate's place, as nothing in the triangle hides it.
    float flattest = 1e30f;
    size_t chosen = corner;
    for (size_t i = 0; i < ring.size(); ++i) {
        Vec2 p = points[ring[i]];
        if (i == corner || p.x < eye.x) continue;
        // The order of the corners depends on the candidate's side, to keep them counter-clockwise
        // for inTriangle.
        bool inside = candidate.y < eye.y ? inTriangle(eye, candidate, hit, p) : inTriangle(eye, hit, candidate, p);
        if (!inside || p == candidate) continue;
        float slope = std::fabs(p.y - eye.y) / std::max(1e-6f, p.x - eye.x);
        if (slope < flattest) flattest = slope, chosen = i;
    }

    // For a hole of points 4 to 7 with 6 rightmost, the chosen corner c becomes c 6 7 4 5 6 c: out
    // along the bridge, around the hole and back.
    std::vector<uint32_t> inserted;
    for (uint32_t i = right; i < to; ++i) inserted.push_back(i);
    for (uint32_t i = from; i <= right; ++i) inserted.push_back(i);
    inserted.push_back(ring[chosen]);
    ring.insert(ring.begin() + long(chosen) + 1, inserted.begin(), inserted.end());
}

}  // namespace

// Positive for counter-clockwise loops with y up: the unit square from (0,0) by way of (1,0) gives
// 1.
float signedArea(std::span<const Vec2> loop) {
    float area = 0;
    for (size_t i = 0, j = loop.size() - 1; i < loop.size(); j = i++) area += cross(loop[j], loop[i]);
    return area / 2;
}

bool seesAll(std::span<const Vec2> loop, Vec2 eye) {
    for (size_t i = 0, j = loop.size() - 1; i < loop.size(); j = i++)
        if (cross(loop[i] - loop[j], eye - loop[j]) < 0) return false;
    return true;
}

void triangulate(Loops& loops, std::vector<uint32_t>& triangles) {
    triangles.clear();
    size_t count = loops.ends.size();
    auto start = [&](size_t i) { return i ? loops.ends[i - 1] : 0u; };
    auto loop = [&](size_t i) { return std::span(loops.points).subspan(start(i), loops.ends[i] - start(i)); };

    std::vector<int> depth(count);
    for (size_t i = 0; i < count; ++i) {
        // One point stands for the whole loop, so loops must not be empty or cross each other.
        // Depth 0 is filled, 1 a hole, 2 an island filled again.
        for (size_t k = 0; k < count; ++k)
            if (k != i && contains(loop(k), loop(i)[0])) ++depth[i];
        bool hole = depth[i] % 2;
        if ((signedArea(loop(i)) < 0) != hole) std::reverse(loop(i).begin(), loop(i).end());
    }
    for (size_t i = 0; i < count; ++i) {
        if (depth[i] % 2) continue;
        std::vector<uint32_t> ring;
        for (uint32_t k = start(i); k < loops.ends[i]; ++k) ring.push_back(k);
        // The rightmost hole first, so that no bridge crosses another hole.
        std::vector<std::pair<float, size_t>> holes;
        // Only holes directly inside belong to this ring; islands within them get rings of their
        // own.
        for (size_t k = 0; k < count; ++k)
            if (depth[k] == depth[i] + 1 && contains(loop(i), loop(k)[0])) {
                float right = -1e30f;
                for (Vec2 p : loop(k)) right = std::max(right, p.x);
                holes.emplace_back(-right, k);
            }
        std::sort(holes.begin(), holes.end());
        for (auto& [right, k] : holes) bridge(loops.points, ring, start(k), loops.ends[k]);
        cutEars(loops.points, ring, triangles);
    }
}

}  // namespace engine
