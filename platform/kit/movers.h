#pragma once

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

/// From 0 up to `upTo` and back, as `time` goes on.
float pingPong(float time, float upTo);

// Endless, until the tween is stopped or the object goes.
engine::Tween moveOnLine(engine::Object& o, engine::Vec3 pointA, engine::Vec3 pointB, float speed);  ///< to and fro
engine::Tween moveOnCircle(engine::Object& o, engine::Vec2 centre, float radius, float radiansASecond = 1);
engine::Tween pulse(engine::Object& o, float faintest = 0.667f, float seconds = 1);  ///< fades and comes back
engine::Tween wag(engine::Object& tail);                                             ///< slowly, as a dozing cat does

/// Along waypoints at a steady speed; `.loop()` repeats it, `.then(…)` ends a shot.
engine::Tween moveOnPath(engine::Object& o, std::vector<engine::Vec3> waypoints, float speed = 0.7f);

}  // namespace Tovani::Game
