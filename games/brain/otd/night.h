#pragma once
#include "engine/draw/painter.h"
#include "engine/scene/behaviour.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Brain::OTD {

/// The moon and a few stars above the leaf.
class Night : public engine::Behaviour {
public:
    explicit Night(const look::Palette& palette) : palette(palette) {}
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
};

}  // namespace Tovani::Game::Brain::OTD
