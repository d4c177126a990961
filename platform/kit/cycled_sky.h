#pragma once
#include <functional>

#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "platform/look/palette.h"

namespace Tovani::Game {

/// Nine colours in a round, ten seconds from each to the next.
engine::Color cycledColor(int first, float seconds);

/// In place of a flat world's backdrop: a sky that drifts through those colours, and the game's scenery before it.
///
///     stage().create("Sky").ordered(-90).add<CycledSky>(shell.palette, 0.5f, drawTown);
class CycledSky : public engine::Behaviour {
public:
    /// In screen units round the camera, which stands `climbed` of them above the world's origin.
    using Scenery = std::function<void(engine::Painter&, engine::Rect screen, float climbed)>;

    /// `strength`: how much of the colour the top of the sky takes.
    CycledSky(const look::Palette& palette, float strength, Scenery scenery);

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
    float strength;
    Scenery scenery;
    int first;
    float age = 0;
};

}  // namespace Tovani::Game
