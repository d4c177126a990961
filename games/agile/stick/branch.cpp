/*
 * Draws a branch from its foot upwards; its length decides how many leaves it bears and how big
 * they are, and land() starts a jump that draw() plays out.
 */
#include "games/agile/stick/branch.h"

#include "engine/draw/painter.h"

namespace Tovani::Game::Agile::SH {

using namespace engine;

void Branch::land() { landedAt.mark(); }

void Branch::draw(Painter& p) {
    if (length <= 0) return;
    const Color bark = look::paper;
    // Half a sine wave: the leaves rise and settle within 0.45 seconds, then lie still.
    const auto since = landedAt.since() / 0.45f;
    const float jump = since < 1 ? std::sin(since * pi) : 0;
    p.line({7, 0}, {7, length}, 26, palette.deep);
    p.line({2, 0}, {2, length}, 15, bark);
    for (int i = 1; i <= leavesOn(length); ++i) {
        // A leaf starts at 0.3 of its size and is full 63 units later: at length 124 the second
        // has 0.3, the first 0.99.
        const float up = static_cast<float>(i) * betweenLeaves, grown = std::min(1.0f, 0.3f + (length - up) / 90);
        const float side = i % 2 ? 1.0f : -1.0f;
        // Lying, the left side is the upper one: there they fly off the bark for a moment.
        p.push({side * 9 - jump * (30 + 12 * static_cast<float>(i % 3)), up}, side > 0 ? 42 : 138, {grown, grown});
        p.ellipse({26, 0}, {27, 11}, mix(palette.pop, palette.deep, i % 2 ? 0.22f : 0));
        p.line({4, 0}, {42, 0}, 3, white.alpha(0.4f));
        p.pop();
    }
}

}  // namespace Tovani::Game::Agile::SH
