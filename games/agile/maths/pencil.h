#pragma once
#include "engine/scene/behaviour.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::MG {

/// The time left: a pencil that wears down, and is long again once sharpened.
class Pencil : public engine::Behaviour {
public:
    explicit Pencil(const look::Palette& palette) : palette(palette) {}
    float share = 1;  ///< 0 to 1

    engine::Vec2 tip() const;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
    float shown = 1;
};

}  // namespace Tovani::Game::Agile::MG
