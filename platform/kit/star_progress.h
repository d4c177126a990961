#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game {

/// A bar with stars on it that light up as it reaches them.
class CProgress : public engine::Behaviour {
public:
    explicit CProgress(const look::Palette& palette, std::vector<float> targetsPercent = {})
        : palette(palette), targetsPercent(std::move(targetsPercent)) {}
    const look::Palette& palette;
    std::vector<float> targetsPercent;
    float current = 0, maxProgress = 1000;
    void draw(engine::Painter& p) override;
};

}  // namespace Tovani::Game
