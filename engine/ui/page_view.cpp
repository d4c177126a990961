/*
 * Lays pages in a row, each as wide as the view, and reads the horizontal offset back as a page
 * number. When the finger goes, rest() picks the page to glide to; update() lets the scroll view
 * move first, then reports a change of the nearest page.
 */
#include "engine/ui/page_view.h"

namespace engine {

Object& PageView::addPage(std::string_view name) {
    Vec2 view = object().size();
    auto& page = content().child(name).anchored({0, 1}).pivoted({0, 1}).sized(view);
    page.at(view.x * static_cast<float>(count++), 0);
    content().sized(view.x * static_cast<float>(count), view.y);
    return page;
}

void PageView::goTo(int page, bool glide) {
    scrollTo({object().size().x * static_cast<float>(std::clamp(page, 0, std::max(0, count - 1))), 0}, glide);
}

void PageView::update() {
    ScrollView::update();
    float width = object().size().x;
    if (count == 0 || width <= 0) return;
    int now = std::clamp(static_cast<int>(std::lround(offset().x / width)), 0, count - 1);
    if (now == current) return;
    current = now;
    if (onPageChanged) onPageChanged(now);
}

std::optional<Vec2> PageView::rest(Vec2 offset, Vec2 speed) const {
    float width = object().size().x, at = offset.x / width;
    // With a width of 400 and an offset of 500, at is 1.25: a fast flick gives page 2 or 1, a slow
    // release rounds to 1.
    float page = speed.x > flick ? std::floor(at) + 1 : speed.x < -flick ? std::ceil(at) - 1 : std::round(at);
    return Vec2{std::clamp(page, 0.0f, static_cast<float>(std::max(0, count - 1))) * width, 0};
}

void PageDots::draw(Painter& p) {
    if (!view) return;
    float step = 2 * radius + gap, x = -step * static_cast<float>(view->pages() - 1) / 2;
    for (int i = 0; i < view->pages(); ++i, x += step) p.circle({x, 0}, radius, i == view->page() ? marked : dot);
}

}  // namespace engine
