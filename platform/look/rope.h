#pragma once
#include "engine/draw/painter.h"

namespace look {

using engine::Color, engine::Painter, engine::Vec2;

struct RopeLook {
    float width = 8;
    Color color = engine::white;
    float sag = 0;     ///< how far its middle hangs down
    float quiver = 0;  ///< how far it snakes, just after a throw
};
Vec2 onRope(Vec2 from, Vec2 to, const RopeLook& rope, float share);
void drawRope(Painter& p, Vec2 from, Vec2 to, const RopeLook& rope);

}  // namespace look
