#pragma once
#include "engine/draw/painter.h"
#include "platform/look/palette.h"

namespace look {

/// What a round bar holds, from the left: nothing at 0, then at least a dot, the whole bar at 1.
inline void fillMeter(engine::Painter& p, engine::Rect bar, float share, const engine::Paint& paint) {
    if (share > 0)
        p.roundBox({bar.x, bar.y, engine::mix(bar.h, bar.w, std::min(share, 1.0f)), bar.h}, bar.h / 2, paint);
}

/// The same on its track.
inline void drawMeter(engine::Painter& p, engine::Rect bar, float share, const engine::Paint& paint,
                      Color track = line) {
    p.roundBox(bar, bar.h / 2, track);
    fillMeter(p, bar, share, paint);
}

/// With a filling that is lit from above.
inline void drawGlossyMeter(engine::Painter& p, engine::Rect bar, float share, Color color, Color track = line) {
    drawMeter(p, bar, share, engine::Paint::vertical(bar, lit(color), color), track);
}

}  // namespace look
