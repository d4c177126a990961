#pragma once
#include <functional>
#include <optional>

#include "engine/core/math.h"

namespace Tovani::Game::Racing::ECC {

using engine::Vec2;

/// The ground's height at a place, where there is any.
using Terrain = std::function<std::optional<float>(Vec2)>;

/// Places are (x, z) on the ground; a yaw counts degrees from z towards x, which is to the right.
inline Vec2 headingOf(float yaw) { return Vec2{0, 1}.rotated(-yaw); }

/// The player's car or a chasing one. A template is a car that hasn't started.
struct ECCCar {
    enum Model { tractor, pickup, taxi, camper, rocket, saloon, police, racer, van, truck, modelCount };
    Model model = tractor;
    float health = 10;
    float speed = 10;
    float rotateSpeed = 200;
    int damage = 1;
    float length = 2.3f;
    float hurtDelay = 2;  ///< seconds after a blow in which it deals no other
    float driftAngle = 50, leanAngle = 10;
    float speedVariation = 2;
    Vec2 chaseAngleRange{0, 30};
    bool avoidObstacles = true;
    float detectAngle = 2, detectDistance = 3;  ///< how far its two feelers are apart, and how long

    Vec2 position{};
    float yaw = 0, height = 0;
    float healthMax = 0, hurtDelayCount = 0, chaseAngle = 0;
    Vec2 targetPosition{};
    std::optional<float> diesIn{};  ///< seconds, of a wreck that still skids

    // Degrees by which its parts are turned.
    float baseYaw = 0, basePitch = 0, chassisRoll = 0, wheelYaw = 0, wheelSpin = 0;
    bool skidding = false;

    Vec2 heading() const { return headingOf(yaw); }
    bool flashes() const;
    bool touches(Vec2 centre, float radius) const;
    bool touches(const ECCCar& other) const;
    bool crosses(Vec2 from, Vec2 to) const;  ///< the line meets it

    /// −1 left, 0 straight on, 1 right.
    void Rotate(float rotateDirection, float seconds, float time);
    void DetectGround(const Terrain& terrain);
    static float ChaseAngle(Vec2 heading, Vec2 direction);

private:
    static constexpr float halfWidth = 0.72f;
    Vec2 end(float side) const { return position + heading() * (side * (length / 2 - halfWidth)); }
};

}  // namespace Tovani::Game::Racing::ECC
