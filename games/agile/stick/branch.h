#pragma once
#include "engine/scene/behaviour.h"
#include "platform/look/palette.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::SH {

/// A eucalyptus branch that stands on its object and grows upwards, leaf by leaf.
class Branch : public engine::Behaviour {
public:
    explicit Branch(const look::Palette& palette) : palette(palette) {}

    static constexpr float betweenLeaves = 62;
    static int leavesOn(float length) { return static_cast<int>(length / betweenLeaves); }

    void setLength(float units) { length = units; }
    void land();  ///< the leaves jump
    void draw(engine::Painter& p) override;

private:
    const look::Palette& palette;
    float length = 0;
    look::Stamp landedAt;
};

}  // namespace Tovani::Game::Agile::SH
