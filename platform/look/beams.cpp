/*
 * Draws a glow and twelve pie slices whose shared angle comes from one global clock, so separate
 * instances turn in step.
 */
#include "platform/look/beams.h"

#include "engine/draw/painter.h"
#include "engine/scene/ornaments.h"

namespace look {

void Beams::draw(engine::Painter& p) {
    p.glow({}, {reach * 0.7f, reach * 0.7f}, color.alpha(0.26f));
    // The wrap at 360 doesn't show, because the beams stand 30 degrees apart.
    float turned = std::fmod(static_cast<float>(engine::Ornaments::now) * 4, 360.0f);
    auto light = engine::Paint::radial({}, reach, color.alpha(0.07f), color.alpha(0));
    for (int beam = 0; beam < 12; ++beam)
        for (float wide : {15.0f, 12.0f, 9.0f, 6.0f}) {  // one over the other: soft edges
            float middle = turned + static_cast<float>(beam) * 30;
            p.pie({}, reach, middle - wide / 2, middle + wide / 2, light);
        }
}

}  // namespace look
