#pragma once
#include "engine/draw/painter.h"
#include "games/boring/bb/rules.h"
#include "platform/look/palette.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Boring::BB {

constexpr float yardWidth = 6;

/// The schoolyard, with the mode's name chalked on its wall.
void drawYard(engine::Painter& p, const look::Palette& c, PlayMode mode);

/// Board, rim and net. A falling ball is drawn between the two halves.
struct Hoop {
    look::Stamp knocked, swished;
    bool clean = false;  ///< the last basket turns the net inside out

    void drawBack(engine::Painter& p, const look::Palette& c, const Court& court) const;
    void drawFront(engine::Painter& p, const look::Palette& c, Vec2 at) const;

private:
    float tilt() const;
    Vec2 knot(int row, float across) const;
};

}  // namespace Tovani::Game::Boring::BB
