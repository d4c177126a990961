/*
 * Draws a progress bar with a star at each target.
 */
#include "platform/kit/star_progress.h"

#include "platform/look/meter.h"

namespace Tovani::Game {

using namespace engine;

void CProgress::draw(Painter& p) {
    const Rect bar = object().rect();
    const float share = clamp01(current / maxProgress);
    look::drawGlossyMeter(p, bar, share, palette.main, palette.deep.alpha(0.2f));
    for (float target : targetsPercent) {
        const Vec2 at{bar.x + bar.w * target / 100, bar.centre().y};
        p.picture("ui/star", at, bar.h * 2.3f, look::white);
        // Targets are percentages: 500 of 1000 is a share of 0.5, which lights a star at 50.
        p.picture("ui/star", at, bar.h * 1.8f, share * 100 >= target ? look::sun : look::sand);
    }
}

}  // namespace Tovani::Game
