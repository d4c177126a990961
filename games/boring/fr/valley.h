#pragma once
#include "platform/kit/painting.h"
#include "platform/look/palette.h"

namespace Tovani::Game::Boring::FR {

/// The morning behind the cakes. In screen units; the nearer a thing, the faster it sinks as the view climbs.
class Valley {
public:
    void draw(engine::Painter& p, engine::Rect screen, float climbed, const look::Palette& palette) const;

private:
    Painting land{"valley"};
};

}  // namespace Tovani::Game::Boring::FR
