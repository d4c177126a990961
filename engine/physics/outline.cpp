#include "engine/physics/outline.h"

namespace engine {

namespace {

float turn(Vec2 a, Vec2 b, Vec2 c) { return cross(b - a, c - b); }

bool convex(const std::vector<Vec2>& p) {
    for (size_t i = 0, n = p.size(); i < n; ++i)
        if (turn(p[i], p[(i + 1) % n], p[(i + 2) % n]) <= 0) return false;
    return true;
}

bool inside(Vec2 p, Vec2 a, Vec2 b, Vec2 c) {
    return cross(b - a, p - a) >= 0 && cross(c - b, p - b) >= 0 && cross(a - c, p - c) >= 0;
}

/// Grows `piece` by a triangle that shares an edge, if it stays convex.
bool join(std::vector<Vec2>& piece, const std::vector<Vec2>& triangle, size_t most) {
    if (piece.size() >= most) return false;
    for (size_t i = 0; i < piece.size(); ++i)
        for (size_t k = 0; k < 3; ++k)
            if (piece[i] == triangle[(k + 1) % 3] && piece[(i + 1) % piece.size()] == triangle[k]) {
                auto grown = piece;
                grown.insert(grown.begin() + static_cast<std::ptrdiff_t>(i) + 1, triangle[(k + 2) % 3]);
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
    if (area < 0) std::reverse(p.begin(), p.end());
    // Corners that aren't any.
    for (size_t i = 0; i < p.size() && p.size() > 2;) {
        size_t n = p.size();
        if (std::fabs(turn(p[(i + n - 1) % n], p[i], p[(i + 1) % n])) < 1e-9f)
            p.erase(p.begin() + static_cast<std::ptrdiff_t>(i));
        else
            ++i;
    }
    if (p.size() < 3) return {};
    if (p.size() <= most && convex(p)) return {p};

    std::vector<std::vector<Vec2>> pieces;
    while (p.size() >= 3) {
        size_t n = p.size(), ear = 0;
        for (size_t i = 0; i < n; ++i) {
            Vec2 a = p[(i + n - 1) % n], b = p[i], c = p[(i + 1) % n];
            if (turn(a, b, c) <= 0) continue;
            bool free = true;
            for (auto q : p) free = free && (q == a || q == b || q == c || !inside(q, a, b, c));
            if (free) {
                ear = i;
                break;
            }
        }
        std::vector<Vec2> triangle{p[(ear + n - 1) % n], p[ear], p[(ear + 1) % n]};
        if (turn(triangle[0], triangle[1], triangle[2]) > 0 && (pieces.empty() || !join(pieces.back(), triangle, most)))
            pieces.push_back(triangle);
        p.erase(p.begin() + static_cast<std::ptrdiff_t>(ear));
    }
    return pieces;
}

}  // namespace engine
