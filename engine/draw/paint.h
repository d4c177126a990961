#pragma once
#include "engine/core/color.h"

namespace engine {

/// What a shape is filled with. A plain Color is a Paint; gradients lie in the shape's own coordinates.
struct Paint {
    enum class Kind : uint8_t { Flat, Linear, Radial } kind = Kind::Flat;
    Color a, b;
    Vec2 from, to;  // linear: a at `from`, b at `to`; radial: a at `from`, b at distance to.x
    constexpr Paint(Color c) : a(c), b(c) {}
    static constexpr Paint linear(Vec2 from, Color a, Vec2 to, Color b) {
        Paint p(a);
        p.kind = Kind::Linear, p.b = b, p.from = from, p.to = to;
        return p;
    }
    static constexpr Paint vertical(Rect r, Color top, Color bottom) {
        return linear({r.x, r.y + r.h}, top, {r.x, r.y}, bottom);
    }
    static constexpr Paint radial(Vec2 centre, float radius, Color inner, Color outer) {
        Paint p(inner);
        p.kind = Kind::Radial, p.b = outer, p.from = centre, p.to = {radius, 0};
        return p;
    }
};

}  // namespace engine
