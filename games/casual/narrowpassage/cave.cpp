/*
 * Paints the shaft in layers that the caller stacks: depths, the rows of stones and walls, the rim
 * and the floor. The rules supply each row's place, angle, gap and speed, and nothing here changes
 * them. Rock, crystals and stones vary by a number passed to scatter instead of by stored data.
 * Stones and walls share one block routine, which keeps their light on the same side.
 */
#include "games/casual/narrowpassage/cave.h"

#include "platform/kit/scenery/motes.h"
#include "platform/kit/scenery/parallax.h"
#include "platform/look/scenery.h"

namespace Tovani::Game::Casual::NarrowPassage {

using namespace engine;
using look::scatter;

namespace {

// `each(number, y)` up both sides, mirrored for the left, for things that go by at a share of the camera's speed.
template <class Each>
void upBothSides(Painter& p, Rect seen, float share, float spacing, Each each) {
    for (int side : {-1, 1}) {
        p.push({}, 0, {static_cast<float>(side), 1});
        // The range is a spacing longer at both ends, so that rocks partly in view are drawn too.
        // The shift is 0 at share 1, which fixes things in the world, and at share 0.2 with the
        // centre at 10 it is -8. The sides get different numbers and stand half a spacing apart,
        // so they don't look like mirror images.
        eachPassing(seen.y - spacing, seen.top() + spacing, seen.centre().y * (share - 1), spacing,
                    [&](int n, float y) { each(n + 60 + 19 * side, y + 0.25f * spacing * static_cast<float>(side)); });
        p.pop();
    }
}

void drawCrystal(Painter& p, Vec2 foot, float size, float degrees, Color light, Color dark) {
    p.push(foot, degrees, {size, size});
    // The shape is 1 high with its foot at the origin, so size is its height and it leans about
    // the foot. The light half covers the right side of the dark outline.
    p.polygon({{-0.14f, 0}, {0.14f, 0}, {0.22f, 0.72f}, {0, 1}, {-0.22f, 0.72f}}, dark);
    p.polygon({{0, 0}, {0.14f, 0}, {0.22f, 0.72f}, {0, 1}}, light);
    p.pop();
}

}  // namespace

void Cave::drawDepths(Painter& p, Rect seen) const {
    const Rect light{-3.4f, seen.y, 6.8f, seen.h};
    p.rect(light,
           Paint::vertical(light, mix(palette.field, palette.main, 0.1f), mix(palette.sky, palette.field, 0.3f)));
    struct Layer {
        float share, spacing, edge, dark;
    };
    // The slower layer comes first and lies behind, with a paler rock that reaches further in.
    for (auto [share, spacing, edge, dark] : {Layer{0.2f, 1.3f, 1.3f, 0.45f}, Layer{0.45f, 1.9f, 2.3f, 0.85f}}) {
        const Color rock = mix(palette.field, palette.sky, dark);
        upBothSides(p, seen, share, spacing, [&](int n, float y) {
            const float x = edge + scatter(n, 0.8f);
            // The width makes up for the scatter, so the outer side stays at edge + 2.7. The extra
            // 0.3 of height overlaps the next rock and closes the gap.
            p.roundBox({x, y, edge + 2.7f - x, spacing + 0.3f}, {0.5f, 0, 0, 0.7f}, rock);
            p.line({x + 0.5f, y + spacing}, {x + 1.1f, y + spacing}, 0.08f, mix(rock, palette.main, 0.12f));
            if (n % 2) p.polygon({{x + 0.2f, y + 0.3f}, {x + 0.45f, y - 0.8f}, {x + 0.8f, y + 0.3f}}, rock);
        });
    }
    for (int i = 0; i < 16; ++i) {
        const Vec2 worm = drifting(i, {-3.5f, seen.y, 7, seen.h}, seen.y * -0.6f, 0.25f);
        const Color lit = palette.main.alpha(0.6f + 0.4f * look::sway(2.2f, i));
        p.glow(worm, {0.25f, 0.25f}, lit.alpha(0.5f));
        p.circle(worm, 0.04f, lit);
    }
}

// A hewn block with cut corners, lit from the upper right however it is turned.
void Cave::drawBlock(Painter& p, Vec2 centre, Vec2 half, float degrees, int number) const {
    // A cut of 0.58 makes a square block nearly a regular octagon; longer blocks lose less of
    // their corners.
    const float cut = std::min(half.x, half.y) * (half.x == half.y ? 0.58f : 0.4f);
    auto layer = [&](Vec2 shift, float inset, Color color) {
        // The cut shrinks with the inset. Both halves must be larger than the greatest inset,
        // 0.13, or the face would turn inside out.
        const float x = half.x - inset, y = half.y - inset, c = cut * y / half.y;
        // The shift is added to the centre before the turn, so it keeps its direction. The lit
        // layer comes within 0.02 of the right edge but stays 0.09 from the left.
        p.push(centre + shift, degrees);
        p.polygon({{x, y - c}, {x - c, y}, {c - x, y}, {-x, y - c}, {-x, c - y}, {c - x, -y}, {x - c, -y}, {x, c - y}},
                  color);
        p.pop();
    };
    const Color stone = mix(palette.pop, look::sand, 0.1f + scatter(number, 0.35f));
    layer({}, 0, look::shaded(stone));
    layer({0.035f, 0.045f}, 0.055f, look::lit(stone));
    layer({}, 0.13f, stone);
}

void Cave::drawShape(Painter& p, const WallScript& row) const {
    const Shape& shape = *row.shape;
    const bool hub = shape.axle.x != 0;
    // Only the place is pushed, not the angle. Points are rotated one by one, because a turned
    // canvas would turn the light on the blocks as well.
    p.push(shape.axle + Vec2{0, row.y});
    // The track that the stones run in, and arrows for their way round.
    const float track = shape.pieces.back().front().to.length();
    p.ring({}, track, 0.14f, palette.deep.alpha(0.35f));
    for (int i = 0; i < 12; ++i) {
        const Vec2 out = Vec2{1, 0}.rotated(row.angle + 30 * static_cast<float>(i)), at = out * track,
                   ahead = out.perpendicular() * (row.speed > 0 ? 0.14f : -0.14f);
        // The tip is on the track and both tails lie behind it, on the side that the sign of the
        // speed decides.
        const Vec2 arrow[]{at - ahead + out * 0.12f, at, at - ahead - out * 0.12f};
        p.line(arrow, 0.06f, palette.main.alpha(0.45f));
    }
    // The arm runs from the axle away from the middle of the shaft, out to four times the axle's
    // x.
    if (hub) p.line({}, {shape.axle.x * 3, 0}, 0.3f, palette.deep);
    for (const auto& piece : shape.pieces) {
        const float radius = piece.front().radius;
        int number = 0;
        for (const Stone& stone : piece) {
            const Vec2 way = (stone.to - stone.from).rotated(row.angle), from = stone.from.rotated(row.angle);
            // A stone that starts and ends at one point is round. It spins at three times the
            // row's angle, and the open arc makes that visible.
            if (way == Vec2{}) {
                drawBlock(p, from, {radius, radius}, row.angle * 3, 0);
                p.arc(from, radius * 0.4f, 0.1f, row.angle * 3, row.angle * 3 + 270, look::shaded(palette.pop));
                continue;
            }
            // The ends of a piece reach as far as they hurt.
            const float before = &stone == &piece.front() ? radius : 0.02f,
                        after = &stone == &piece.back() ? radius : 0.02f;
            // Rounding up keeps each block at 1.1 or less: a way of 2 with 0.3 at both ends is 2.6
            // long and gets 3 blocks of about 0.87.
            const float length = before + way.length() + after, blocks = std::ceil(length / 1.1f),
                        each = length / blocks;
            for (int i = 0; i < static_cast<int>(blocks); ++i)
                drawBlock(p, from + way.normalized() * (each * (static_cast<float>(i) + 0.5f) - before),
                          {each / 2 + 0.02f, radius}, angleOf(way), number++);
        }
    }
    if (hub) p.circle({}, 0.2f, palette.deep);
    p.pop();
}

void Cave::drawWalls(Painter& p, const WallScript& row, float clapped) const {
    // The tip is measured from the middle: a gap of 1.2 that is half clapped leaves 0.6 on each
    // side.
    const float tip = row.gap() * (1 - clapped), radius = WallScript::wallRadius;
    const Color carved = look::shaded(palette.pop);
    for (float side : {-1.0f, 1.0f}) {
        auto at = [&](float x, float y = 0) { return Vec2{side * (tip + x), row.y + WallScript::wallsAbove + y}; };
        // Blocks are 1.1 wide but 1.07 apart, and the one at the tip is drawn last, over its
        // neighbour.
        for (int i = 3; i >= 0; --i) drawBlock(p, at(0.55f + 1.07f * static_cast<float>(i)), {0.55f, radius}, 0, i);
        for (float x : {1.5f, 2.57f, 3.64f}) {
            const Vec2 arrow[]{at(x + 0.22f, 0.24f), at(x, 0.02f), at(x + 0.22f, -0.2f)};
            p.line(arrow, 0.1f, carved.alpha(0.7f));
        }
        p.circle(at(0.52f, 0.04f), 0.2f, look::paper);
        p.circle(at(0.45f, 0.02f), 0.11f, palette.deep);
        p.line(at(0.28f, 0.2f), at(0.78f, 0.33f), 0.1f, carved);
    }
}

void Cave::drawRim(Painter& p, Rect seen) const {
    upBothSides(p, seen, 1, 1.7f, [&](int n, float y) {
        const float x = rockAt + scatter(n, 0.4f);
        if (n % 3 == 0) {
            const Vec2 foot{x + 0.15f, y + 0.8f};
            p.glow(foot + Vec2{-0.3f, 0.3f}, {1.1f, 1.1f}, palette.main.alpha(0.3f + 0.08f * look::sway(1.5f, n)));
            for (auto [size, degrees] : {Vec2{0.7f, 85}, {0.65f, 18}, {1.05f, 50}})
                drawCrystal(p, foot, size, degrees, palette.lit(), palette.shaded());
        }
        // The rock comes after the crystals to cover their feet, and its 1.95 of height overlaps
        // the spacing of 1.7.
        p.roundBox({x, y, 2, 1.95f}, {0.4f, 0, 0, 0.55f}, palette.deep);
        p.line({x + 0.3f, y + 1.55f}, {x + 0.7f, y + 1.55f}, 0.09f, palette.sky);
    });
}

void Cave::drawFloor(Painter& p, Rect seen, float top) const {
    const Rect haze{seen.x, top - 0.8f, seen.w, 2}, below{seen.x, seen.y, seen.w, top - 0.75f - seen.y};
    p.rect(haze, Paint::vertical(haze, palette.pop.alpha(0), palette.pop.alpha(0.3f)));
    eachRepeat(seen.x, seen.right() + 0.5f, 0.62f, [&](int n, float x) {
        const float size = n % 2 ? 0.85f : 1.15f;
        drawCrystal(p, {x, top - 1.1f}, size, scatter(n + 20, 24) - 12, palette.pop, look::shaded(palette.pop));
    });
    // The crystals stand at top - 1.1, below this edge at top - 0.75, so the floor must be drawn
    // after them to bury their feet.
    p.rect(below, palette.deep);
    eachRepeat(seen.x, seen.right() + 1, 1.1f, [&](int n, float x) {
        p.ellipse({x, below.top()}, {0.75f, 0.15f + scatter(n + 20, 0.15f)}, palette.deep);
    });
}

}  // namespace Tovani::Game::Casual::NarrowPassage
