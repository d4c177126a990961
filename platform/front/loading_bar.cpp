/*
 * Draws a rounded track with a gradient fill as wide as `value` asks, and the percentage as text
 * below.
 */
#include "platform/front/loading_bar.h"

#include "engine/scene/object.h"
#include "platform/look/type.h"

namespace Tovani {

// The small addition makes up for float rounding: a product of 56.99995 becomes 57.00005 and
// counts as 57, not 56.
int LoadingBar::percent() const { return static_cast<int>(value * 100 + 1e-4f); }
std::string LoadingBar::shownText() const { return std::to_string(percent()) + "%"; }
engine::Rect LoadingBar::shownBox() const { return engine::Rect::centred({0, -72}, {200, 60}); }

void LoadingBar::draw(engine::Painter& p) {
    engine::Rect box = object().rect();
    p.roundBox(box, box.h / 2, palette.dark ? look::white.alpha(0.25f) : look::white.alpha(0.7f));
    engine::Rect full = box.grown(-8);
    // No narrower than its height, so the ends stay round at small values.
    full.w = std::max(full.h, full.w * value);
    p.roundBox(full, full.h / 2, engine::Paint::vertical(full, look::sunLight, look::sun));
    p.text(shownText(), shownBox().centre(), look::round(look::rowTitleSize, palette.text()));
}

}  // namespace Tovani
