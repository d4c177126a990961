#pragma once
#include "engine/draw/painter.h"
#include "platform/kit/painting.h"
#include "platform/look/palette.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Agile::EEM {

/// The yard round the nests: the henhouse above, a brook below, a door or a bridge for each lane.
/// In screen units, with (0,0) in the middle nest.
class Farmyard {
public:
    static constexpr float doorway = 600;  ///< beyond it a burr is inside the henhouse
    look::Stamp robbed;                    ///< an egg was taken: the hens start up

    void draw(engine::Painter& p, engine::Rect screen, float pitch, const look::Palette& c) const;

private:
    Painting henhouse{"henhouse"}, brook{"brook"};
    void drawHen(engine::Painter& p, engine::Vec2 foot, int index) const;
};

}  // namespace Tovani::Game::Agile::EEM
