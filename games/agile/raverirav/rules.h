#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::RaverIrav {

/// One of the ring's variants, with one gap. It may swing in and out on its way round.
struct RingShape {
    float gap;  ///< degrees
    int waves;
    float depth;  ///< of a wave

    float radius(float degrees) const {
        return 2.05f + depth * std::cos(engine::toRadians(static_cast<float>(waves) * degrees));
    }
};

struct Ball {
    static constexpr float radius = 0.14f;
    engine::Vec2 at, way;
};

/// Turns counter-clockwise; speeds are degrees a second.
struct Ring {
    static constexpr float minSpeed = 50, maxSpeed = 150, speedIncreaseOnLevelUp = 15;
    static constexpr int levelUpOnCount = 5;
    static constexpr float thickness = 0.34f;
    static constexpr RingShape Rings[]{{74, 0, 0}, {70, 5, 0.13f}, {66, 9, 0.07f}};

    RingShape currentRing;
    float rotateSpeed = minSpeed;
    float angle = 0;  ///< where the gap's middle is

    bool OnScoreUpdated(int score, engine::Random& random);  ///< true: a new shape, and faster up to `maxSpeed`
    bool meets(engine::Vec2 ball) const;
};

/// Turns clockwise.
struct Cannon {
    static constexpr float rotateSpeed = 150, travelSpeed = 15;
    static constexpr float CannonPoint = 0.9f;  ///< so far out a ball begins
    float angle = 90;

    engine::Vec2 aim() const { return engine::Vec2{1, 0}.rotated(angle); }
    Ball FireBall() const { return {aim() * CannonPoint, aim()}; }
};

/// Balls from the cannon in the middle must pass the ring around it. Lengths are units of a field 10 high or more,
/// counted from the cannon.
class GameController {
public:
    /// `border`: from the cannon to the right border and to the upper one.
    GameController(engine::Vec2 border, engine::Random& random)
        : ring{random.pick(Ring::Rings)}, border(border), random(random) {}

    struct Events {
        std::vector<engine::Vec2> escaped, struck;
        bool faster = false;  ///< and another ring
    };
    Events advance(float seconds);
    void fire() { FireBalls.push_back(cannon.FireBall()); }

    Ring ring;
    Cannon cannon;
    /// Would a shot of this moment get out?
    bool open() const;
    const std::vector<Ball>& balls() const { return FireBalls; }
    int score() const { return points; }

private:
    engine::Vec2 border;
    engine::Random& random;
    int points = 0;
    std::vector<Ball> FireBalls;

    void step(float seconds, Events& events);
};

}  // namespace Tovani::Game::Agile::RaverIrav
