/*
 * Turns an object towards its target, or moves it after one within bounds; both do nothing without
 * a target.
 */
#include "platform/kit/followers.h"

#include "engine/core/time.h"
#include "engine/scene/camera.h"

namespace Tovani::Game {

using namespace engine;

void LookAt::update() {
    if (!target) return;
    const Vec3 way = target->worldPosition() - object().worldPosition();
    object().setWorldRotation(Quat::euler({-angleOf({std::hypot(way.x, way.z), way.y}), angleOf({way.z, way.x}), 0}));
}

void FollowTarget2D::lateUpdate() {
    if (!target || Time::delta <= 0) return;
    // The first frame has no earlier place, so `at` stands in for it and the speed is 0 instead of
    // a leap.
    const Vec2 at = target->worldPosition().xy(), speed = (at - before.value_or(at)) / Time::delta;
    before = at;
    const Vec3 own = object().worldPosition();
    Vec2 next = at + offset + speed * lookAhead;
    if (damping > 0) next = follow(own.xy(), next, damping, Time::delta);
    const auto camera = object().find<Camera>();
    const Vec2 half = camera ? camera->visible().size() / 2 : Vec2{};
    // The upper bound is applied last and wins if the view is too large: with bounds 0 and 10 and
    // a half width of 8, x becomes 2.
    object().setWorldPosition({std::min(std::max(next.x, least.x + half.x), most.x - half.x),
                               std::min(std::max(next.y, least.y + half.y), most.y - half.y), own.z});
}

}  // namespace Tovani::Game
