#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game {

struct ScreenUnits {
    engine::Rect screen;  ///< 1080 across, (0,0) in the middle
    float unit;           ///< one of them, in the world's
};

/// Until `p.pop()`, draws in screen units over what a flat world's camera has `seen`.
inline ScreenUnits pushScreenUnits(engine::Painter& p, engine::Rect seen) {
    const float unit = seen.w / 1080;
    p.push(seen.centre(), 0, {unit, unit});
    return {engine::Rect::centred({}, seen.size() / unit), unit};
}

}  // namespace Tovani::Game
