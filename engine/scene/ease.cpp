/*
 * Easing curves that map time 0 to 1 onto progress 0 to 1. The out and in-out forms are derived
 * from the in forms by mirroring; outBounce is written out by itself.
 */
#include "engine/scene/ease.h"

#include <cmath>

#include "engine/core/math.h"

namespace engine::ease {

namespace {
using F = float (*)(float);
template <F in>
float out(float t) {
    return 1 - in(1 - t);
}
template <F in>
float both(float t) {
    // Each half runs the curve at double speed and half height: t = 0.25 gives in(0.5) / 2.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}
float inSine(float t) { return t >= 1 ? 1 : 1 - std::cos(t * pi / 2); }
// The formula gives about 0.001 at 0, so the start is pinned to 0.
float inExpo(float t) { return t <= 0 ? 0 : std::exp2(10 * t - 10); }
}  // namespace

float linear(float t) { return t; }
float inQuad(float t) { return t * t; }
float inCubic(float t) { return t * t * t; }
float inQuart(float t) { return t * t * t * t; }
float inQuint(float t) { return t * t * t * t * t; }
float inCirc(float t) { return 1 - std::sqrt(std::max(0.0f, 1 - t * t)); }
// Dips below zero first: 0.5 gives about -0.088.
float inBack(float t) { return t >= 1 ? 1 : t * t * (2.70158f * t - 1.70158f); }
float outBounce(float t) {
    constexpr float n = 7.5625f, d = 2.75f;
    if (t < 1 / d) return n * t * t;
    // Shifts t to the middle of this arc, where the curve is lowest, at 0.75.
    if (t < 2 / d) return t -= 1.5f / d, n * t * t + 0.75f;
    if (t < 2.5f / d) return t -= 2.25f / d, n * t * t + 0.9375f;
    return t >= 1 ? 1 : (t -= 2.625f / d, n * t * t + 0.984375f);
}

float outSine(float t) { return out<inSine>(t); }
float outQuad(float t) { return out<inQuad>(t); }
float outCubic(float t) { return out<inCubic>(t); }
float outQuart(float t) { return out<inQuart>(t); }
float outQuint(float t) { return out<inQuint>(t); }
float outExpo(float t) { return out<inExpo>(t); }
float outBack(float t) { return out<inBack>(t); }

float inOutSine(float t) { return both<inSine>(t); }
float inOutExpo(float t) { return both<inExpo>(t); }
float inOutQuad(float t) { return both<inQuad>(t); }
float inOutCubic(float t) { return both<inCubic>(t); }
float inOutQuart(float t) { return both<inQuart>(t); }
float inOutQuint(float t) { return both<inQuint>(t); }

}  // namespace engine::ease
