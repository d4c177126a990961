#pragma once
#include "platform/kit/scenery/daylight.h"
#include "platform/kit/swing/swing_scene.h"

namespace Tovani::Game::Casual::SpiderJump {

constexpr float halfHeight = 6.5f;  ///< from the middle of the way to the great bough, and to the ground

/// Giant trees in the morning mist. What ends a run is warm and solid; all else is green and pale.
struct Jungle {
    const look::Palette& palette;

    static engine::Color lightAt(float x) { return daylight(x / 90); }  ///< the day goes on along the way
    void drawDepths(engine::Painter& p, engine::Rect seen) const;
    void drawTrunk(engine::Painter& p, engine::Rect box) const;
    void drawCanopy(engine::Painter& p, engine::Rect seen) const;
    void drawGround(engine::Painter& p, engine::Rect seen) const;

private:
    void drawLandmark(engine::Painter& p, engine::Vec2 foot, int number, engine::Color pale) const;
    engine::Color wood() const { return mix(palette.pop, palette.deep, 0.26f); }
};

}  // namespace Tovani::Game::Casual::SpiderJump
