#pragma once
#include "platform/kit/swing/swing_scene.h"

namespace Tovani::Game::Casual::SpiderJump {

constexpr float halfHeight = 6.5f;  ///< from the middle of the way to the great bough, and to the ground

/// Giant trees in the morning mist. What ends a run is warm and solid; all else is green and pale.
struct Jungle {
    const look::Palette& palette;

    void drawDepths(engine::Painter& p, engine::Rect seen) const;
    void drawTrunk(engine::Painter& p, engine::Rect box) const;
    void drawCanopy(engine::Painter& p, engine::Rect seen) const;
    void drawGround(engine::Painter& p, engine::Rect seen) const;

private:
    engine::Color wood() const { return mix(palette.pop, palette.deep, 0.26f); }
};

}  // namespace Tovani::Game::Casual::SpiderJump
