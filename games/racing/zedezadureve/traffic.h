#pragma once
#include <array>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::ZedezaDureve {

using engine::Rect, engine::Vec2;  // places on the road: x across, y along

constexpr float laneWidth = 4, outerLane = 8, carWidth = 2.6f;
constexpr float turnTime = 0.3f, rotateAngle = 15, playerSpeed = 60;
constexpr float recycledBehind = 35;  ///< the player; the camera is 20 behind

/// A move by one lane, with the yaw that goes with it.
struct LaneChange {
    float start = 0, by = 0, seconds = 0, angle = 0, elapsed = 0;

    bool running() const { return elapsed < seconds; }
    float yaw() const { return running() ? angle * (1 - std::fabs(2 * elapsed / seconds - 1)) : 0; }
    float advance(float dt) {  ///< gives the car's x
        elapsed = std::min(elapsed + dt + 1e-6f, seconds);
        return start + by * elapsed / seconds;
    }
};

struct CarController {
    static constexpr float lengths[]{4.4f, 4.4f, 4.4f, 4.6f, 4.6f, 4.6f, 4.6f, 6, 6.8f};  ///< of each kind

    int kind = 0;
    bool active = false, isReverseCar = false, stopMoving = false;
    bool stopTurn = false;  ///< for good, also when it is placed again
    bool thrown = false;    ///< by the player's car, out of everybody's way
    Vec2 position;
    float speed = 0;
    LaneChange turn;
    Vec2 push;  ///< away from what stopped it
    float stoppedFor = 0;
    engine::Random whim{};  ///< its own, so that its way can be foreseen

    bool onRoad() const { return active && !thrown; }
    Rect box() const { return Rect::centred(position, {carWidth, lengths[kind]}); }
    Vec2 velocity() const;
    void AddForce(Vec2 dirCollision);
};

/// The pool of cars, and how they drive.
class Traffic {
public:
    static constexpr int initialCarNumber = 50;
    explicit Traffic(engine::Random seeded);

    std::array<CarController, initialCarNumber> cars;

    CarController* GetRandomCar();  ///< an idle one, made active; null when there is none
    /// Cars before `behind` go back to the pool. They see the player's box as they see each other.
    void advance(float dt, Rect player, float behind);
    /// Whether a driver who passes `z` now, keeps his speed and takes his time over each lane gets past all cars.
    bool leavesAWay(float z, float speed) const;

private:
    struct Colliders;
    static void CheckAndTurn(CarController& car, const Colliders& colliders);

    engine::Random random;
};

}  // namespace Tovani::Game::ZedezaDureve
