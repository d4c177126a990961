#include "platform/kit/movers.h"

#include "engine/core/time.h"
#include "engine/scene/camera.h"

namespace Tovani::Game {

using namespace engine;

void Rotate::update() {
    if (axis == Vec3{0, 0, 1}) object().setAngle(std::fmod(object().angle() + speed * Time::delta, 360.0f));
    else object().setRotation(object().rotation() * Quat::axis(axis, speed * Time::delta));
}

void LookAt::update() {
    if (!target) return;
    const Vec3 way = target->worldPosition() - object().worldPosition();
    object().setWorldRotation(Quat::euler({-angleOf({std::hypot(way.x, way.z), way.y}), angleOf({way.z, way.x}), 0}));
}

void FollowTarget2D::lateUpdate() {
    if (!target || Time::delta <= 0) return;
    const Vec2 at = target->worldPosition().xy(), speed = (at - before.value_or(at)) / Time::delta;
    before = at;
    const Vec3 own = object().worldPosition();
    Vec2 next = at + offset + speed * lookAhead;
    if (damping > 0) next = follow(own.xy(), next, damping, Time::delta);
    const auto camera = object().find<Camera>();
    const Vec2 half = camera ? camera->visible().size() / 2 : Vec2{};
    object().setWorldPosition({std::min(std::max(next.x, least.x + half.x), most.x - half.x),
                               std::min(std::max(next.y, least.y + half.y), most.y - half.y), own.z});
}

float pingPong(float time, float upTo) { return upTo - std::fabs(std::fmod(time, 2 * upTo) - upTo); }

Tween moveOnLine(Object& o, Vec3 pointA, Vec3 pointB, float speed) {
    return moveOnPath(o, {pointA, pointB}, speed).loop(-1, true);
}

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

Routine oneByOne(int count, float gapTime, std::function<void(int)> make) {
    for (int i = 0; i < count; ++i) {
        make(i);
        co_await seconds(gapTime);
    }
}

}  // namespace Tovani::Game
