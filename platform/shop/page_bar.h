#pragma once
#include <functional>

#include "platform/shop/shop_page.h"

namespace Tovani {

/// Over a page of the shop: its title, and the way back.
class PageBar : public engine::Blocker, public engine::ShowsText {
public:
    explicit PageBar(ShopPage& page) : page(page) {}
    static constexpr float line = 136, side = 92;  ///< its height, and that of its buttons
    static float height();                         ///< with the status bar above it

    /// `leave` is called where the page itself has no way back.
    static PageBar& onto(engine::Object& parent, ShopPage& page, std::function<void()> leave);

    /// Whose page that is, in no words of its own, so that it can't pass for the shop's; of these there's nothing to
    /// say.
    static std::string strangerAt(const std::string& address);

    void draw(engine::Painter& p) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override;

private:
    engine::Ref<ShopPage> page;
};

}  // namespace Tovani
