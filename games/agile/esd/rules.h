#pragma once
#include <optional>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::ESD {

using engine::Vec2;

constexpr float frameTime = 1 / 60.0f;
constexpr float coinFrequency = 0.1f, obstacleFrequency = 0.1f;
constexpr float cloudVerticleOffset = 2.8f, cloudHorizontalOffset = 2.3f, cloudInititalPosY = 0;
constexpr float maxRotatingAngle = 20, rotationDelta = 10;  ///< degrees; the second in a thirtieth of a second
constexpr float ballRadius = 0.48f;

/// A level bar with round ends, which turns with its obstacle and coin about a pivot on the line x = 0.
struct ESDCloudController {
    static constexpr float halfLength = 1.1f, radius = 0.36f, obstacleDistance = 1.65f, obstacleRadius = 0.3f;
    int number = 0;
    int sign = 0;                 ///< its side
    std::optional<int> obstacle;  ///< the side that it hangs on
    bool coin = false, contactFlag = false;
    float spawnTime = 0, contactTime = -100;

    Vec2 pivot() const { return {0, cloudInititalPosY - number * cloudVerticleOffset}; }
    Vec2 body(float tilt) const { return pivot() + Vec2{sign * cloudHorizontalOffset, 0}.rotated(tilt); }
    Vec2 obstacleAt(float tilt) const {
        return pivot() + Vec2{*obstacle * cloudHorizontalOffset, obstacleDistance}.rotated(tilt);
    }
    Vec2 coinAt(float tilt, float time) const;  ///< it bobs
};

/// The chain of clouds and the ball that falls through it.
class Descent {
public:
    struct Events {
        std::optional<Vec2> contact, pushed, coin;  ///< where
    };
    explicit Descent(engine::Random random);

    void tap() { rotationDirection = rotationDirection ? -rotationDirection : firstRotationDirection; }
    Events advance();  ///< by `frameTime`

    std::vector<ESDCloudController> clouds;  ///< the highest first; those left behind are dropped
    Vec2 position{0, 2.6f}, velocity;
    float tilt = 0, turned = 0, time = 0;
    int rotationDirection = 0, firstRotationDirection = 0, score = 0;
    bool dead = false;

private:
    void BunkSpawn(int quantity);
    void SpawnCloud();
    std::optional<Vec2> rebound(Vec2 from, float radius);  // gives the normal of a contact
    void meet(ESDCloudController& cloud, Events& events);

    engine::Random random;
    float spin = 0, deathPlane = 0;
};

}  // namespace Tovani::Game::Agile::ESD
