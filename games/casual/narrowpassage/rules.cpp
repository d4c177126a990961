/*
 * Runs the climb of a bat between turning stones and closing walls, one fixed frame at a time.
 * Shaft::press takes a tap, which lifts the bat and, once it is as high as nextCreate, also renews
 * the score and adds a row. Shaft::advance moves the bat, drops the rows left far below, then
 * turns and tests the others until one reports a Hit.
 */
#include "games/casual/narrowpassage/rules.h"

#include "platform/kit/geometry.h"

namespace Tovani::Game::Casual::NarrowPassage {

namespace {

constexpr float closingAFrame = 0.02f * 0.03f;
constexpr int framesToGainWeight = 30;

// `count` bent stones round the axle, each so many degrees long; with 0 degrees they are boulders.
Shape wheel(int count, float radius, float degrees, float thickness) {
    Shape shape;
    // 84 degrees make 7 straight parts of 12 degrees. 0 degrees still make one part, whose two
    // ends coincide, so its Stone is a disc.
    const int parts = std::max(1, static_cast<int>(degrees / 12));
    for (int i = 0; i < count; ++i) {
        auto at = [&](int part) {
            const float along = static_cast<float>(part) / static_cast<float>(parts) - 0.5f;
            return Vec2{radius, 0}.rotated(360.0f * static_cast<float>(i) / static_cast<float>(count) +
                                           degrees * along);
        };
        auto& piece = shape.pieces.emplace_back();
        for (int part = 0; part < parts; ++part) piece.push_back({at(part), at(part + 1), thickness});
    }
    return shape;
}

}  // namespace

float Stone::distanceTo(Vec2 point) const { return distanceToSegment(point, from, to) - radius; }

const std::vector<Shape>& shapeObj() {
    // Static, because each WallScript keeps a pointer to its Shape.
    static const std::vector<Shape> shapes{
        wheel(2, 2.5f, 84, 0.34f),
        wheel(3, 2.6f, 34, 0.32f),
        wheel(3, 2.3f, 0, 0.66f),
        wheel(2, 2.2f, 0, 0.85f),
        {{}, {{{{2.2f, -1.1f}, {2.2f, 1.1f}, 0.36f}}, {{{-2.2f, -1.1f}, {-2.2f, 1.1f}, 0.36f}}}},
        {{-1.5f, 0}, {{{{}, {2, 0}, 0.28f}}, {{{2, -0.45f}, {2, 0.45f}, 0.5f}}}},
        {{1.8f, 0}, {{{{-1.65f, 0}, {1.65f, 0}, 0.36f}}}},
    };
    return shapes;
}

void WallScript::advance(float playerY) {
    // Each frame takes 0.06% of what is left, so the halves slow down as they close. Rows start at
    // 12, so a playerY of -1 is below every threshold and keeps them still.
    if (playerY >= y - rowSpacing) walls -= walls * closingAFrame;
    angle += speed;
}

Hit WallScript::touches(Vec2 point, float radius) const {
    point.y -= y;
    // One half serves for both, since the point's x is mirrored. A bat in the middle, at
    // wallsAbove, is hit once gap() is under 0.28: walls under 2.78, some 16 seconds after closing
    // began.
    const Stone half{{gap() + wallRadius, wallsAbove}, {20, wallsAbove}, wallRadius};
    if (half.distanceTo({std::fabs(point.x), point.y}) < radius) return Hit::wall;
    // The longest reach from an axle is 2.2 + 0.85 = 3.05, which leaves 0.95 for the radius asked
    // about.
    if (std::fabs(point.y) > 4) return Hit::none;
    // Turning the point back by the angle gives the same answer as turning all the stones forward.
    point = (point - shape->axle).rotated(-angle);
    for (const auto& piece : shape->pieces)
        for (const Stone& stone : piece)
            if (stone.distanceTo(point) < radius) return Hit::shape;
    return Hit::none;
}

float GameSpeed(int score) { return score <= 9 ? 1.0f : score <= 19 ? 1.2f : 1.4f; }

void Bat::flap() {
    sinceRelease = -1;
    // Qualified to get the constant 1.8; the bare name is the member, which may have grown since
    // the release.
    hop(maxJump, NarrowPassage::gravityScale);
}

void Bat::release() {
    // Calling it every frame does not restart the count, and before the first flap it does
    // nothing.
    if (flying() && sinceRelease < 0) sinceRelease = 0;
}

void Bat::advance() {
    if (sinceRelease >= 0 && ++sinceRelease % framesToGainWeight == 0) ++gravityScale;
    Hopper::advance(frameTime);
}

void Shaft::MakeWalls(engine::Random& random) {
    // Height 12 gives 23 / 12 = 1, height 13 gives 2. It must precede GameSpeed, which reads it.
    score = (height + 11) / rowSpacing;
    nextCreate += rowSpacing;
    const Shape& shape = random.pick(shapeObj());
    rows.push_back({&shape, static_cast<float>(nextCreate), GameSpeed(score) * (random.range(0, 2) ? 1.0f : -1.0f)});
}

bool Shaft::press(Vec2 at, engine::Random& random) {
    unheard = std::fabs(at.x) < rockAt &&
              std::ranges::any_of(rows, [at](const WallScript& row) { return row.touches(at, 0) != Hit::none; });
    if (unheard) return false;
    height = static_cast<int>(player.y);
    if (height >= nextCreate) MakeWalls(random);
    player.flap();
    return true;
}

Hit Shaft::advance() {
    player.advance();
    ex = std::max(ex, player.y);
    std::erase_if(rows, [&](const WallScript& row) { return player.y - row.y >= 13; });
    for (WallScript& row : rows) {
        // The walls wait for the first wingbeat, as the bat does.
        row.advance(player.flying() ? player.y : -1);
        if (const Hit hit = row.touches({0, player.y}, playerRadius); hit != Hit::none) return hit;
    }
    // From a highest point of 10 the floor is at 3.7, so the run ends when the bat sinks below
    // 3.98.
    return player.y - playerRadius < ex - floorBelow ? Hit::floor : Hit::none;
}

}  // namespace Tovani::Game::Casual::NarrowPassage
