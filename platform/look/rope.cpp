/*
 * Draws a line that can hang and snake, taking each bend from onRope(), so callers can find points
 * on the same curve.
 */
#include "platform/look/rope.h"

namespace look {

using engine::mix;

Vec2 onRope(Vec2 from, Vec2 to, const RopeLook& rope, float share) {
    // 0 at both ends and 1 in the middle, so the ends stay fixed. At a share of 0.25 it is 0.75,
    // and a sag of 40 lowers that point by 30.
    const float belly = 4 * share * (1 - share);
    const Vec2 across = (to - from).normalized().perpendicular();
    return mix(from, to, share) +
           (across * (rope.quiver * std::sin(share * 5 * engine::pi)) - Vec2{0, rope.sag}) * belly;
}

void drawRope(Painter& p, Vec2 from, Vec2 to, const RopeLook& rope) {
    if (rope.sag == 0 && rope.quiver == 0) return p.line(from, to, rope.width, rope.color);
    constexpr int steps = 30;
    Vec2 points[steps + 1];
    for (int i = 0; i <= steps; ++i) points[i] = onRope(from, to, rope, static_cast<float>(i) / steps);
    p.line(points, rope.width, rope.color);
}

}  // namespace look
