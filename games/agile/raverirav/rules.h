#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::RaverIrav {

/// A ring of coral with one gap. It may swing in and out on its way round.
struct RingShape {
    float gap;  ///< degrees
    int waves;
    float depth;  ///< of a wave

    float radius(float degrees) const {
        return 2.05f + depth * std::cos(engine::toRadians(static_cast<float>(waves) * degrees));
    }
};

/// The cannon in the middle turns one way, the ring around it the other. Lengths are units of a water 10 high or more,
/// counted from the cannon.
class Reef {
public:
    static constexpr float minSpeed = 50, maxSpeed = 150,
                           speedIncreaseOnLevelUp = 15;  ///< the ring's, degrees a second
    static constexpr int levelUpOnCount = 5;
    static constexpr float cannonSpeed = 150, travelSpeed = 15;
    static constexpr float ballRadius = 0.14f, thickness = 0.34f, muzzle = 0.9f;

    /// `water`: from the cannon to the right border and to the upper one.
    Reef(engine::Vec2 water, engine::Random& random) : water(water), random(random) { chooseRing(); }

    struct Ball {
        engine::Vec2 at, way;
    };
    struct Events {
        std::vector<engine::Vec2> escaped, struck;
        bool faster = false;  ///< and another ring
    };
    Events advance(float seconds);
    void fire() { flying.push_back({aim() * muzzle, aim()}); }

    const RingShape& ring() const { return *shape; }
    float ringAngle() const { return turned; }  ///< where the gap's middle is, in degrees
    float ringSpeed() const { return speed; }
    engine::Vec2 aim() const { return engine::Vec2{1, 0}.rotated(cannon); }
    /// Would a shot of this moment get out?
    bool open() const;
    const std::vector<Ball>& balls() const { return flying; }
    int score() const { return points; }

private:
    engine::Vec2 water;
    engine::Random& random;
    const RingShape* shape = nullptr;
    float turned = 0, speed = minSpeed, cannon = 90;
    int points = 0;
    std::vector<Ball> flying;

    void chooseRing();
    void step(float seconds, Events& events);
    bool meetsRing(engine::Vec2 ball) const;
};

}  // namespace Tovani::Game::Agile::RaverIrav
