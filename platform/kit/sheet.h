#pragma once
#include "engine/draw/painter.h"

namespace Tovani::Game {

/// Four small drawings in the quarters of one square picture, which bake to a third of what they take one by one.
/// They are numbered as one reads, and sharp up to about 300 screen units.
struct Sheet {
    engine::Picture picture;

    void draw(engine::Painter& p, int quarter, engine::Vec2 centre, float side, engine::Color tint = engine::white,
              float degrees = 0) const {
        p.push(centre, degrees);
        p.pictureRegion(picture, {quarter % 2 ? 0.5f : 0, quarter < 2 ? 0.5f : 0, 0.5f, 0.5f},
                        engine::Rect::centred({}, {side, side}), tint);
        p.pop();
    }
};

}  // namespace Tovani::Game
