/*
 * Converts between world space, clip space and screen units for one camera. toClip and ray hold
 * the same lens and viewport sums in opposite directions, so a change to one needs its match in
 * the other; worldToScreen builds on the first, screenToWorld on the second.
 */
#include "engine/draw/view.h"

namespace engine {

Matrix View::toClip() const {
    Matrix lens;
    float depth = farPlane - nearPlane;
    if (perspective) {
        float k = 1 / std::tan(toRadians(fovDegrees) / 2);
        lens.x = {k / aspect(), 0, 0, 0};
        lens.y = {0, k, 0, 0};
        lens.z = {0, 0, (farPlane + nearPlane) / depth, 1};
        lens.origin = {0, 0, -2 * farPlane * nearPlane / depth, 0};
    } else {
        lens.x = {1 / (halfHeight * aspect()), 0, 0, 0};
        lens.y = {0, 1 / halfHeight, 0, 0};
        lens.z = {0, 0, 2 / depth, 0};
        lens.origin = {0, 0, -(farPlane + nearPlane) / depth, 1};
    }
    Matrix place;
    place.x.x = viewport.w;
    place.y.y = viewport.h;
    // Fits the lens's -1 to 1 into the viewport: x = 0.5 with w = 0.5 gives an origin of 0.5 and
    // covers 0 to 1, the right half.
    place.origin = {2 * viewport.x + viewport.w - 1, 2 * viewport.y + viewport.h - 1, 0, 1};
    return place * lens * pose.inverse();
}

Vec3 View::worldToScreen(Vec3 world) const {
    Vec4 clip = toClip() * world;
    float w = std::fabs(clip.w) > 1e-6f ? clip.w : 1e-6f;
    return {(clip.x / w + 1) / 2 * screen.x, (clip.y / w + 1) / 2 * screen.y, (pose.inverse() * world).z};
}

View::Ray View::ray(Vec2 at) const {
    float x = ((at.x / screen.x - viewport.x) / viewport.w * 2 - 1) * aspect();
    float y = (at.y / screen.y - viewport.y) / viewport.h * 2 - 1;
    if (!perspective) return {pose * Vec3{x * halfHeight, y * halfHeight, 0}, pose.z.normalized()};
    float k = std::tan(toRadians(fovDegrees) / 2);
    return {pose.origin, pose.direction({x * k, y * k, 1}).normalized()};
}

Vec3 View::screenToWorld(Vec2 at, float distance) const {
    Ray r = ray(at);
    float along = dot(r.direction, pose.z.normalized());
    // `distance` counts along the camera's axis, so a slanted ray goes further: 10 becomes 20 at
    // 60 degrees.
    return r.origin + r.direction * (distance / along);
}

Color View::skyAt(float height) const {
    if (background == Background::Colour) return top;
    return height < middleAt ? mix(bottom, middle, height / middleAt)
                             : mix(middle, top, (height - middleAt) / (1 - middleAt));
}

}  // namespace engine
