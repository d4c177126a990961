/*
 * Holds the state of one run and the sizes its rules work with. Meadow owns the ball, the lines
 * and the obstacle; callers feed it presses and time, then empty its event queue. Positions are in
 * world units, with the meadow 5.625 units wide.
 */
#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Boring::CME {

using engine::Rect, engine::Vec2;

// One of 1080 pixels across the meadow, about 0.0052 units.
constexpr float meadowWidth = 5.625f, pixel = meadowWidth / 1080;

struct Line {
    static constexpr float MinimalLineSize = 0.3f, radius = 0.09f;
    Vec2 EdgeL, EdgeR;
};

struct PlayerController {
    static constexpr float StartSpeed = 1.3f, MaxSpeed = 7, Step = 0.22f, radius = 0.38f;
    Vec2 at, velocity;

    bool touches(const Line& line) const;
};

/// A bar with round ends. It is solid while it fades in, and no more once it fades out.
struct Obstacle {
    struct Shape {
        float halfLength, radius;
    };
    // Indexed by kind and multiplied by scale. A half length of 0 makes the first shape a circle.
    static constexpr Shape Obstacles[]{{0, 0.42f}, {0.5f, 0.19f}, {0.26f, 0.3f}};
    int kind = 0;
    Vec2 at;
    float angle = 0, scale = 1, timer = 0;
    bool fadingOut = false;

    // The timer restarts because both fades count from 0 to 1; alpha turns it round for fading
    // out.
    void DestroyObstacle() { fadingOut = true, timer = 0; }
    float alpha() const { return engine::clamp01(fadingOut ? 1 - timer : timer); }
};

struct Event {
    enum Kind : uint8_t { fenced, discarded, bounce, coin, escaped } kind;
    Vec2 at;
};

/// One run: the ball, the solid line, the one being drawn and the obstacle.
class Meadow {
public:
    Meadow(engine::Random& dice, Rect screen);

    PlayerController player;
    // After a tap bufferLine outlives release and holds the first dot.
    std::optional<Line> currentLine, bufferLine;
    std::optional<Obstacle> obstacle;
    int score = 0;
    bool inGame = true;

    void press(Vec2 at);
    void hold(Vec2 at);
    void release();
    void dropBufferLine() { bufferLine.reset(), waitSecondDot = drawing = false; }
    void advance(float seconds);
    void AddPoint();
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    // Kept as a pointer, so the generator must outlive the meadow.
    engine::Random* dice;
    Rect screen;
    bool waitSecondDot = false, drawing = false;
    std::vector<Event> events;

    bool bounceOff(Vec2 from, Vec2 to, float radius);
    void step(float seconds);
    void AddObstacle();
};

}  // namespace Tovani::Game::Boring::CME
