/*
 * Splits an outline into convex pieces. The outline is first made counter-clockwise and rid of
 * straight corners, and is returned whole if it is then convex and small enough. Otherwise it is
 * triangulated, and each triangle is merged into the first piece that stays convex with it, or
 * starts a piece of its own.
 */
#include "engine/physics/outline.h"

#include "engine/draw/triangulate.h"

namespace engine {

namespace {

// Positive for a left turn at b, zero on a straight line: (0,0), (1,0), (1,1) gives 1.
float turn(Vec2 a, Vec2 b, Vec2 c) { return cross(b - a, c - b); }

bool convex(const std::vector<Vec2>& p) {
    for (size_t i = 0, n = p.size(); i < n; ++i)
        if (turn(p[i], p[(i + 1) % n], p[(i + 2) % n]) <= 0) return false;
    return true;
}

/// Grows `piece` by a triangle that shares an edge, if it stays convex.
bool join(std::vector<Vec2>& piece, const std::vector<Vec2>& triangle, size_t most) {
    if (piece.size() >= most) return false;
    // Both run counter-clockwise, so an edge they share is listed in opposite directions.
    for (size_t i = 0; i < piece.size(); ++i)
        for (size_t k = 0; k < 3; ++k)
            if (piece[i] == triangle[(k + 1) % 3] && piece[(i + 1) % piece.size()] == triangle[k]) {
                auto grown = piece;
                grown.insert(grown.begin() + static_cast<std::ptrdiff_t>(i) + 1, triangle[(k + 2) % 3]);
                // Tested on a copy, so a refused triangle leaves the piece as it was.
                if (!convex(grown)) return false;
                piece = std::move(grown);
                return true;
            }
    return false;
}

}  // namespace

std::vector<std::vector<Vec2>> convexPieces(std::vector<Vec2> p, size_t most) {
    float area = 0;
    for (size_t i = 0; i < p.size(); ++i) area += cross(p[i], p[(i + 1) % p.size()]);
    // The sum is twice the signed area, negative for a clockwise outline.
    if (area < 0) std::reverse(p.begin(), p.end());
    // Corners that aren't any.
    for (size_t i = 0; i < p.size() && p.size() > 2;) {
        size_t n = p.size();
        if (std::fabs(turn(p[(i + n - 1) % n], p[i], p[(i + 1) % n])) < 1e-9f)
            p.erase(p.begin() + static_cast<std::ptrdiff_t>(i));
        else ++i;
    }
    if (p.size() < 3) return {};
    if (p.size() <= most && convex(p)) return {p};

    Loops loops{p, {static_cast<uint32_t>(p.size())}};
    std::vector<uint32_t> corners;
    triangulate(loops, corners);
    std::vector<std::vector<Vec2>> pieces;
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
        std::vector<Vec2> triangle{loops.points[corners[i]], loops.points[corners[i + 1]],
                                   loops.points[corners[i + 2]]};
        float side = turn(triangle[0], triangle[1], triangle[2]);
        // The edge search in join() needs counter-clockwise triangles too.
        if (side < 0) std::swap(triangle[1], triangle[2]);
        // join() changes the piece it succeeds with, and none_of stops there, so a triangle lands
        // in one piece. Triangles without area are dropped.
        if (side != 0 && std::none_of(pieces.begin(), pieces.end(), [&](auto& p) { return join(p, triangle, most); }))
            pieces.push_back(triangle);
    }
    return pieces;
}

}  // namespace engine
