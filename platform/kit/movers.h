#pragma once
#include <functional>
#include <optional>

#include "engine/scene/object.h"

/// Small motions that an object makes by itself.
namespace Tovani::Game {

/// Turns about one of its own axes while enabled.
class Rotate : public engine::Behaviour {
public:
    explicit Rotate(float speed = 32, engine::Vec3 axis = {0, 0, 1}) : speed(speed), axis(axis) {}
    float speed;  ///< degrees a second
    engine::Vec3 axis;
    void update() override;
};

/// Keeps its z axis on a target.
class LookAt : public engine::Behaviour {
public:
    explicit LookAt(engine::Object& target) : target(target) {}
    engine::Ref<engine::Object> target;
    void update() override;
};

/// Goes with a target, between `least` and `most`. On a camera, these hold its whole view.
class FollowTarget2D : public engine::Behaviour {
public:
    explicit FollowTarget2D(engine::Object& target, engine::Vec2 offset = {}) : target(target), offset(offset) {}
    engine::Ref<engine::Object> target;
    engine::Vec2 offset;
    float damping = 0;    ///< seconds that it lags behind
    float lookAhead = 0;  ///< seconds of the target's speed that it aims ahead
    engine::Vec2 least{-1e9f, -1e9f}, most{1e9f, 1e9f};
    void lateUpdate() override;

private:
    engine::Follow<engine::Vec2> follow;
    std::optional<engine::Vec2> before;
};

/// From 0 up to `upTo` and back, as `time` goes on.
float pingPong(float time, float upTo);

// Endless, until the tween is stopped or the object goes.
engine::Tween moveOnLine(engine::Object& o, engine::Vec3 pointA, engine::Vec3 pointB, float speed);  ///< to and fro
engine::Tween moveOnCircle(engine::Object& o, engine::Vec2 centre, float radius, float radiansASecond = 1);
engine::Tween pulse(engine::Object& o, float faintest = 0.667f, float seconds = 1);  ///< fades and comes back
engine::Tween wag(engine::Object& tail);                                             ///< slowly, as a dozing cat does

/// Along waypoints at a steady speed; `.loop()` repeats it, `.then(…)` ends a shot.
engine::Tween moveOnPath(engine::Object& o, std::vector<engine::Vec3> waypoints, float speed = 0.7f);

/// Calls `make` with 0, 1, 2 … `count` − 1, the first at once: a stream of things, a grid that fills cell by cell.
engine::Routine oneByOne(int count, float gapTime, std::function<void(int)> make);

}  // namespace Tovani::Game
