#pragma once
#include "engine/draw/painter.h"

namespace look {

using engine::Color, engine::Painter, engine::Vec2;

struct AimDots {
    int count = 10;
    float radius = 12;  ///< of the first; they shrink and fade towards the last
    Color color = engine::white;
};
/// Evenly along a way, which may have corners where a shot bounces. None lies on its first point.
void drawAimDots(Painter& p, std::span<const Vec2> way, const AimDots& dots);
inline void drawAimDots(Painter& p, Vec2 from, Vec2 to, const AimDots& dots) {
    const Vec2 way[]{from, to};
    drawAimDots(p, way, dots);
}

}  // namespace look
