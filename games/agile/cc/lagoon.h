#pragma once
#include "engine/scene/behaviour.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::CC {

/// Still water in the evening, with reeds on the far shore.
class Lagoon : public engine::Behaviour {
public:
    explicit Lagoon(const look::Palette& palette) : palette(palette) {}
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
};

}  // namespace Tovani::Game::Agile::CC
