/*
 * Paints a progress bar as a rounded track with a shaded fill over it.
 */
#include "platform/farm/meter.h"

#include "platform/look/palette.h"

namespace Tovani {

using engine::Painter;
using engine::Rect;

void drawMeter(Painter& p, Rect bar, float filled, engine::Color colour) {
    p.roundBox(bar, bar.h / 2, look::line);
    if (filled <= 0) return;
    // At least as wide as high, so even a tiny share shows as a full circle.
    bar.w = std::max(bar.h, bar.w * std::min(filled, 1.0f));
    p.roundBox(bar, bar.h / 2, engine::Paint::vertical(bar, look::lit(colour), colour));
}

}  // namespace Tovani
