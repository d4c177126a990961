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
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}
}  // namespace

float linear(float t) { return t; }
float inSine(float t) { return t >= 1 ? 1 : 1 - std::cos(t * pi / 2); }
float inQuad(float t) { return t * t; }
float inCubic(float t) { return t * t * t; }
float inQuart(float t) { return t * t * t * t; }
float inQuint(float t) { return t * t * t * t * t; }
float inExpo(float t) { return t <= 0 ? 0 : std::exp2(10 * t - 10); }
float inCirc(float t) { return 1 - std::sqrt(std::max(0.0f, 1 - t * t)); }
float inBack(float t) { return t >= 1 ? 1 : t * t * (2.70158f * t - 1.70158f); }
float inElastic(float t) {
    if (t <= 0 || t >= 1) return t <= 0 ? 0.0f : 1.0f;
    return -std::exp2(10 * t - 10) * std::sin((10 * t - 10.75f) * 2 * pi / 3);
}
float outBounce(float t) {
    constexpr float n = 7.5625f, d = 2.75f;
    if (t < 1 / d) return n * t * t;
    if (t < 2 / d) return t -= 1.5f / d, n * t * t + 0.75f;
    if (t < 2.5f / d) return t -= 2.25f / d, n * t * t + 0.9375f;
    return t >= 1 ? 1 : (t -= 2.625f / d, n * t * t + 0.984375f);
}
float inBounce(float t) { return 1 - outBounce(1 - t); }

#define REST(name)                                        \
    float out##name(float t) { return out<in##name>(t); } \
    float inOut##name(float t) { return both<in##name>(t); }
REST(Sine)
REST(Quad)
REST(Cubic)
REST(Quart)
REST(Quint)
REST(Expo)
REST(Circ)
REST(Back)
REST(Elastic)
#undef REST
float inOutBounce(float t) { return both<inBounce>(t); }

}  // namespace engine::ease
