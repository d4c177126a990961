#pragma once
#include "engine/scene/object.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::MG {

/// Letter blocks of the start panel, which shrink and swell one after another, again and again.
class AnimTitle : public engine::Behaviour {
public:
    explicit AnimTitle(const look::Palette& palette) : palette(palette) {}
    void awake() override;

private:
    const look::Palette& palette;
    void wave();
};

}  // namespace Tovani::Game::Agile::MG
