/*
 * Draws the bar over a page of the shop and decides whether it shows the page's title or, on a
 * foreign host, that host.
 */
#include "platform/shop/page_bar.h"

#include "engine/net/url.h"
#include "engine/scene/stage.h"
#include "platform/account/endpoints.h"
#include "platform/look/pieces.h"

namespace Tovani {

// Without an inset this gives 64 + 136 = 200.
float PageBar::height() { return std::max(64.0f, engine::stage().topInset) + line; }

PageBar& PageBar::onto(engine::Object& parent, ShopPage& page, std::function<void()> leave) {
    auto& bar = parent.child("Bar").stretched({1, 0}).sized(0, height()).anchored({0.5f, 1}).at(0, -height() / 2);
    auto& self = bar.add<PageBar>(page);
    look::iconButton(
        bar, {48 + side / 2, height() - line / 2}, "ui/left",
        [&page, leave = std::move(leave)] {
            // The page goes back by itself first; `leave` runs only when it can't.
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

std::string PageBar::shownText() const {
    if (!page || !page->web().begun()) return "";
    const std::string stranger = strangerAt(page->web().address());
    return stranger.empty() ? page->web().title() : stranger;
}

std::string PageBar::strangerAt(const std::string& address) {
    // The address of the maker follows "blob:", so five letters are cut off to reach its host.
    const bool made = address.starts_with("blob:");  // by that host's page
    const std::string host = engine::splitUrl(made ? address.substr(5) : address).host;
    // Without a host the scheme is shown, as "about:" for "about:blank". Without a colon, npos + 1
    // is 0 and the result is empty.
    if (host.empty()) return address.substr(0, address.find(':') + 1);
    if (host == engine::splitUrl(Constant::BaseShop.address()).host) return "";
    constexpr size_t mostLetters = 28;  // of any width on two lines; the end tells whose host it is
    return host.size() > mostLetters ? "…" + host.substr(host.size() - mostLetters) : host;
}

engine::Rect PageBar::shownBox() const {
    auto box = object().rect();
    // Keeps 200 free on both sides, where the button is on the left.
    return {box.x + 200, box.y, box.w - 400, line};
}

}  // namespace Tovani
