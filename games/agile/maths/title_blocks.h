#pragma once
#include "engine/scene/object.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Agile::MG {

/// Letter blocks of the start panel and the result, which shrink and swell one after another, again and again.
class AnimTitle : public engine::Behaviour {
public:
    AnimTitle(const look::Palette& palette, std::string letters) : palette(palette), letters(std::move(letters)) {}
    void awake() override;

private:
    const look::Palette& palette;
    std::string letters;  // two words of four
    void wave();
};

}  // namespace Tovani::Game::Agile::MG
