#pragma once
#include "engine/draw/painter.h"
#include "games/casual/narrowpassage/rules.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Casual::NarrowPassage {

/// A shaft of dark rock lit by crystals and glow-worms. Only what ends a run is amber.
struct Cave {
    const look::Palette& palette;

    void drawDepths(engine::Painter& p, engine::Rect seen) const;
    void drawShape(engine::Painter& p, const WallScript& row) const;
    void drawWalls(engine::Painter& p, const WallScript& row, float clapped) const;  ///< 1: the tips meet
    void drawRim(engine::Painter& p, engine::Rect seen) const;
    void drawFloor(engine::Painter& p, engine::Rect seen, float top) const;

private:
    void drawBlock(engine::Painter& p, Vec2 centre, Vec2 half, float degrees, int number) const;
};

}  // namespace Tovani::Game::Casual::NarrowPassage
