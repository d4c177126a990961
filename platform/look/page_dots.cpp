/*
 * Sets up an engine row of page dots and lays an invisible-sized button over each, spaced by the
 * dots' own radius and gap.
 */
#include "platform/look/page_dots.h"

#include "engine/ui/button.h"

namespace look {

engine::PageDots& addPageDots(engine::Object& box, engine::PageView& pages) {
    pages.flick = 50;
    auto& dots = box.add<engine::PageDots>(pages);
    // Centres the row: three pages have their middle at 1, so the buttons stand at -step, 0 and
    // step.
    const float step = 2 * dots.radius + dots.gap, middle = static_cast<float>(pages.pages() - 1) / 2;
    for (int i = 0; i < pages.pages(); ++i) {
        auto& button =
            box.child("Dot").sized(step, 72).at(step * (static_cast<float>(i) - middle), 0).add<engine::Button>();
        button.minimumTouch = step;
        button.onTapped = [&pages, i] {
            if (i != pages.page()) pages.goTo(pages.page() + (i > pages.page() ? 1 : -1));
        };
    }
    return dots;
}

}  // namespace look
