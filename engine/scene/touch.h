#pragma once
#include "engine/core/math.h"
#include "engine/core/ref.h"

namespace engine {

class Object;

/// One finger. Positions are in units of the virtual screen: 1080 across, (0,0) lower left, whatever the window.
struct Touch {
    int finger = 0;
    Vec2 position;
    Vec2 start;           ///< where it went down
    Vec2 delta;           ///< moved since the last frame
    double time = 0;      ///< unscaled seconds since it went down
    Vec3 world;           ///< the same point in the world, as the touched object's camera sees it, at its depth
    Ref<Object> target;   ///< who took the press
};

enum class Direction : uint8_t { Right, UpRight, Up, UpLeft, Left, DownLeft, Down, DownRight };
constexpr bool straight(Direction d) { return static_cast<int>(d) % 2 == 0; }

struct Swipe {
    Vec2 start, end, velocity;  ///< units and units a second
    Direction direction;        ///< nearest of eight
    Direction straight;         ///< nearest of right, up, left, down
    Ref<Object> target;         ///< what lay under the start, if anything
};

}  // namespace engine
