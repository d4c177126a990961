/*
 * Moves objects in two ways: `Rotate` adds a small turn in each update, while the free functions
 * start tweens and hand them back. Speeds become durations, since a tween runs for a set time. The
 * endless ones call `loop()` themselves; `moveOnPath` leaves that to its caller, as `moveOnLine`
 * shows.
 */
#include "platform/kit/movers.h"

#include "engine/core/time.h"
#include "engine/scene/ornaments.h"

namespace Tovani::Game {

using namespace engine;

void Rotate::update() {
    const float turn = speed * Time::delta * Ornaments::pace;
    if (turn == 0) return;
    // `fmod` keeps the angle within one turn, so that it doesn't lose precision by growing.
    if (axis == Vec3{0, 0, 1}) object().setAngle(std::fmod(object().angle() + turn, 360.0f));
    else object().setRotation(object().rotation() * Quat::axis(axis, turn));
}

// Needs a time of 0 or more. With `upTo` 2, time 3 gives 2 − |3 − 2| = 1, on the way back.
float pingPong(float time, float upTo) { return upTo - std::fabs(std::fmod(time, 2 * upTo) - upTo); }

Tween moveOnLine(Object& o, Vec3 pointA, Vec3 pointB, float speed) {
    return moveOnPath(o, {pointA, pointB}, speed).loop(-1, true);
}

// The rate's size sets the lap time and its sign the direction, so it must not be 0.
Tween moveOnCircle(Object& o, Vec2 centre, float radius, float radiansASecond) {
    const auto place = [=, &o](float t) {
        o.setPosition({centre + Vec2{radius, 0}.rotated(std::copysign(360.0f, radiansASecond) * t), o.position().z});
    };
    return Tween::start(&o, 2 * pi / std::fabs(radiansASecond), place, ease::linear).loop();
}

Tween pulse(Object& o, float faintest, float seconds) { return o.fadeTo(faintest, seconds).loop(-1, true); }

Tween wag(Object& tail) {
    const auto turn = [&tail](float t) {
        const float up = t < 0.625f ? t / 0.625f : (1 - t) / 0.375f;  // five seconds up, three down
        tail.setAngle(mix(-12.0f, 30.0f, ease::inOutQuad(up)));
    };
    return Tween::start(&tail, 8, turn, ease::linear).loop();
}

Tween moveOnPath(Object& o, std::vector<Vec3> waypoints, float speed) {
    float length = 0;
    for (size_t i = 1; i < waypoints.size(); ++i) length += distance(waypoints[i - 1], waypoints[i]);
    return o.moveAlong(std::move(waypoints), length / speed);
}

}  // namespace Tovani::Game
