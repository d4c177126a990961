/*
 * Spaces dots by length along the whole way, so corners don't disturb the gaps; a way without
 * length draws nothing.
 */
#include "platform/look/aim_dots.h"

namespace look {

void drawAimDots(Painter& p, std::span<const Vec2> way, const AimDots& dots) {
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += distance(way[i - 1], way[i]);
    if (length == 0) return;
    const auto placeAt = [way](float left) {
        for (size_t i = 1; i < way.size(); ++i) {
            const float step = distance(way[i - 1], way[i]);
            // With legs of 30 and 70, dot 4 of 10 lies 10 into the second. The strict test skips
            // empty legs, avoiding division by zero.
            if (left < step) return mix(way[i - 1], way[i], left / step);
            left -= step;
        }
        return way.back();
    };
    for (int i = 1; i <= dots.count; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(dots.count);
        p.circle(placeAt(share * length), dots.radius * (1 - 0.4f * share), dots.color.alpha(1 - 0.6f * share));
    }
}

}  // namespace look
