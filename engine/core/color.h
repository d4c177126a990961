/*
 * Holds a colour as four floats with arithmetic on each channel, and builds one from packed hex or
 * from hue, saturation and value; results aren't clamped, so sums may leave 0 to 1.
 */
#pragma once
#include <cstdint>

#include "engine/core/math.h"

namespace engine {

/// Red, green, blue and alpha, 0 to 1, not premultiplied.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    constexpr Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    // Scales the alpha it has: 0.5 applied to a half-transparent colour gives 0.25.
    constexpr Color alpha(float v) const { return {r, g, b, a * v}; }
    constexpr Color operator+(Color o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    constexpr Color operator-(Color o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
    constexpr Color operator*(float k) const { return {r * k, g * k, b * k, a * k}; }
    constexpr Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr bool operator==(const Color&) const = default;
};
constexpr Color rgb(uint32_t hex, float alpha = 1) {
    return {((hex >> 16) & 255) / 255.0f, ((hex >> 8) & 255) / 255.0f, (hex & 255) / 255.0f, alpha};
}
constexpr Color white{1, 1, 1, 1}, black{0, 0, 0, 1}, clear{1, 1, 1, 0};
/// Hue, saturation and value, each 0 to 1.
inline Color hsv(float h, float s, float v, float alpha = 1) {
    // Each channel is v less a dip set by the hue: for h = 1/3 and s = v = 1, k is 1, 5 and 3,
    // which gives 0, 1 and 0, pure green.
    auto channel = [&](float n) {
        float k = std::fmod(n + h * 6, 6.0f);
        return v - v * s * std::max(0.0f, std::min({k, 4 - k, 1.0f}));
    };
    return {channel(5), channel(3), channel(1), alpha};
}

}  // namespace engine
