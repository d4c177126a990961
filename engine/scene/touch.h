#pragma once
#include "engine/core/math.h"
#include "engine/core/ref.h"

namespace engine {

class Object;

/// One finger. Positions are in units of the virtual screen: 1080 across, (0,0) lower left, whatever the window.
struct Touch {
    int finger = 0;
    Vec2 position;
    Vec2 start;          ///< where it went down
    Vec2 delta;          ///< moved since the last frame
    double time = 0;     ///< unscaled seconds since it went down
    Vec3 world;          ///< the same point in the world, as the touched object's camera sees it, at its depth
    Ref<Object> target;  ///< who took the press
};

enum class Direction : uint8_t { Right, UpRight, Up, UpLeft, Left, DownLeft, Down, DownRight };
constexpr bool straight(Direction d) { return static_cast<int>(d) % 2 == 0; }
/// Nearest of eight.
inline Direction directionOf(Vec2 way) {
    return static_cast<Direction>((static_cast<int>(std::lround(angleOf(way) / 45)) + 8) % 8);
}
/// Nearest of right, up, left, down; an even diagonal counts as up or down.
inline Direction straightOf(Vec2 way) {
    if (std::fabs(way.x) > std::fabs(way.y)) return way.x > 0 ? Direction::Right : Direction::Left;
    return way.y > 0 ? Direction::Up : Direction::Down;
}

struct Swipe {
    Vec2 start, end, velocity;  ///< units and units a second
    Direction direction;        ///< nearest of eight
    Direction straight;         ///< nearest of right, up, left, down
    Ref<Object> target;         ///< what lay under the start, if anything
};

}  // namespace engine
