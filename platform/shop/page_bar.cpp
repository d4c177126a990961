#include "platform/shop/page_bar.h"

#include "engine/net/url.h"
#include "engine/scene/stage.h"
#include "platform/account/endpoints.h"
#include "platform/look/pieces.h"

namespace Tovani {

float PageBar::height() { return std::max(64.0f, engine::stage().topInset) + line; }

PageBar& PageBar::onto(engine::Object& parent, ShopPage& page, std::function<void()> leave) {
    auto& bar = parent.child("Bar").stretched({1, 0}).sized(0, height()).anchored({0.5f, 1}).at(0, -height() / 2);
    auto& self = bar.add<PageBar>(page);
    look::iconButton(
        bar, {48 + side / 2, height() - line / 2}, "ui/left",
        [&page, leave = std::move(leave)] {
            if (!page.web().onBack()) leave();
        },
        side);
    return self;
}

void PageBar::draw(engine::Painter& p) {
    p.rect(object().rect(), look::paper);
    auto style = look::round(look::rowTitleSize);
    style.width = 640;
    p.text(shownText(), shownBox().centre(), style);
}

/// A stranger's page can't pass for the shop's.
std::string PageBar::shownText() const {
    if (!page || !page->web().begun()) return "";
    std::string_view address = page->web().address();
    if (address.starts_with("blob:")) address.remove_prefix(5);  // what that host's page has made itself
    const std::string host = engine::splitUrl(std::string(address)).host;
    if (address.empty() || host == engine::splitUrl(Constant::BaseShop.address()).host) return page->web().title();
    return host.empty() ? std::string(address.substr(0, address.find(','))) : host;
}

engine::Rect PageBar::shownBox() const {
    auto box = object().rect();
    return {box.x + 200, box.y, box.w - 400, line};
}

}  // namespace Tovani
