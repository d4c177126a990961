#pragma once
#include <deque>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "platform/kit/hopper.h"

namespace Tovani::Game::Casual::NarrowPassage {

using engine::Vec2;

constexpr float frameTime = 1.0f / 60;  ///< rows turn and close by frames
constexpr float maxJump = 6, gravityScale = 1.8f;
constexpr int rowSpacing = 12;
constexpr float playerRadius = 0.28f;  ///< a graze is forgiven
constexpr float floorBelow = 6.3f;     ///< the highest point reached
constexpr float rockAt = 3;            ///< from the middle to the rock that the stones come out of

/// Everything within `radius` of a line.
struct Stone {
    Vec2 from, to;
    float radius;
    float distanceTo(Vec2 point) const;
};

/// A row's centre piece, which turns about its axle.
struct Shape {
    Vec2 axle;
    std::vector<std::vector<Stone>> pieces;
};
const std::vector<Shape>& shapeObj();

enum class Hit : uint8_t { none, shape, wall, floor };

/// One row: a turning centre piece, and above it two halves that draw together.
struct WallScript {
    static constexpr float wallsAbove = 4.2f, wallRadius = 0.5f, wallReach = 2.5f;

    const Shape* shape;
    float y;
    float speed;  ///< degrees a frame
    float angle = 0;
    float walls = 5;  ///< how far each half stands from the middle

    void advance(float playerY);
    float gap() const { return walls - wallReach; }  ///< from the middle to either tip
    Hit touches(Vec2 point, float radius) const;
};

float GameSpeed(int score);

/// From the moment the finger lifts until the next tap, it grows heavier every half second.
struct Bat : Hopper {
    int sinceRelease = -1;  ///< frames; -1: its weight stays

    void flap();
    void release();
    void advance();  ///< one frame
};

class Shaft {
public:
    Bat player;
    std::deque<WallScript> rows;
    int score = 0, height = 0, nextCreate = 0;
    float ex = 0;          ///< the highest point reached
    bool unheard = false;  ///< the last press, which lay on a stone

    void MakeWalls(engine::Random& random);
    /// False when the press lay on a stone, which swallows it. On the rock beside them a thumb may rest.
    bool press(Vec2 at, engine::Random& random);
    Hit advance();  ///< one frame
};

}  // namespace Tovani::Game::Casual::NarrowPassage
