#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game {

/// Light that falls through water or leaves and fades on its way down. `top` and `foot` are its left corners.
inline void drawLightShaft(engine::Painter& p, engine::Vec2 top, float topWidth, engine::Vec2 foot, float footWidth,
                           engine::Color light) {
    p.polygon({top, {top.x + topWidth, top.y}, {foot.x + footWidth, foot.y}, foot},
              engine::Paint::linear({0, top.y}, light, {0, foot.y}, light.alpha(0)));
}

}  // namespace Tovani::Game
