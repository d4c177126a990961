#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Crackpot::FD {

constexpr float unit = 180;  ///< screen units in one of the rules: six across

engine::Vec2 seen(engine::Vec2 place);
engine::Vec2 signPlace(float side);  ///< of the clock (−1) and the combo (1)

/// One frame of the castle and the picnic below it, in screen units.
struct Castle {
    static constexpr float lawn = -3.55f;
    engine::Painter& p;
    const look::Palette& c;
    engine::Rect all;

    void drawBehind() const;
    void drawBalcony() const;
    void drawPicnic() const;

private:
    void drawGate() const;
    void drawTower(float side) const;
};

}  // namespace Tovani::Game::Crackpot::FD
