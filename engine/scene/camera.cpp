/*
 * Keeps the list of enabled cameras and turns each one's object and View fields into a view for
 * drawing and for converting points. The conversions use view(), without the shake, so touches
 * don't wobble with the picture.
 */
#include "engine/scene/camera.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/scene/stage.h"

namespace engine {

namespace {
std::vector<Camera*> cameras;
}

void Camera::onEnable() { cameras.push_back(this); }
void Camera::onDisable() { std::erase(cameras, this); }
// Depth may change at any time, so the order is checked on each call; equal depths keep their
// order.
const std::vector<Camera*>& Camera::all() {
    auto lower = [](auto a, auto b) { return a->depth < b->depth; };
    if (!std::is_sorted(cameras.begin(), cameras.end(), lower)) std::stable_sort(cameras.begin(), cameras.end(), lower);
    return cameras;
}
Camera* Camera::main() { return all().empty() ? nullptr : cameras.front(); }

View Camera::view() const {
    View v = *this;
    v.pose = Affine::of(object().worldPosition(), object().worldRotation(), {1, 1, 1});
    v.screen = stage().screen();
    return v;
}

View Camera::shaken() const {
    View v = view();
    // Falls from 1 to 0 over the shake, on Time::real.
    float left = 1 - static_cast<float>(Time::real - shakeStart) / std::max(shakeSeconds, 1e-4f);
    if (shakeStrength > 0 && left > 0) {
        static Random wobble;  // never the game's own source: a shake must not change a run
        float s = shakeStrength * left;
        v.pose.origin += v.pose.x * wobble.range(-s, s) + v.pose.y * wobble.range(-s, s);
    }
    return v;
}

void Camera::shake(float worldUnits, float seconds) {
    shakeStrength = worldUnits;
    shakeSeconds = seconds;
    shakeStart = Time::real;
}

// Uses the screen as it is now: width 10 on 400 by 800 gives a half height of 10.
void Camera::fitWidth(float worldUnits) { halfHeight = worldUnits / 2 * stage().screen().y / stage().screen().x; }

Vec2 Camera::toScreen(Vec3 world) const { return view().worldToScreen(world).xy(); }
Vec3 Camera::toWorld(Vec2 screen, float distance) const { return view().screenToWorld(screen, distance); }
View::Ray Camera::ray(Vec2 screen) const { return view().ray(screen); }
Vec3 Camera::toWorldAtZ(Vec2 screen, float z) const {
    Ray r = ray(screen);
    // A ray parallel to the plane never meets it; its origin is returned.
    float t = std::fabs(r.direction.z) > 1e-6f ? (z - r.origin.z) / r.direction.z : 0;
    return r.origin + r.direction * t;
}
Rect Camera::visible() const {
    View v = view();
    return Rect::centred(v.pose.origin.xy(), {2 * halfHeight * v.aspect(), 2 * halfHeight});
}

}  // namespace engine
