/*
 * Decides what a tap on the hub opens: a shop page, the farm, the sign-in or a promotion's tip.
 * The other ways to a web page end in openShopPage, which replaces an empty address with the
 * shop's index.
 */
#include "platform/hub/goods/shop_links.h"

#include "platform/account/base_user.h"
#include "platform/front/scene_loading.h"
#include "platform/look/pieces.h"
#include "platform/shop/tip.h"
#include "platform/shop/web_host.h"

namespace Tovani {
namespace {

struct MoreLink : engine::Button, engine::ShowsText {
    explicit MoreLink(const char* text) : text(text) {}
    // Only the pointer is kept, so the text must outlive the button, as a literal does.
    const char* text;
    std::string shownText() const override { return text; }
    engine::Rect shownBox() const override { return object().rect(); }
    void draw(engine::Painter& p) override {
        static const engine::Picture arrow("ui/right");
        const engine::Rect box = object().rect();
        p.text(text, {box.right() - 76, box.centre().y}, look::body(look::noteSize, look::ink2, look::Align::Right));
        p.picture(arrow, engine::Vec2{box.right() - 48, box.centre().y}, 40, look::ink2);
    }
};

}  // namespace

void addMoreLink(engine::Object& parent, float y, std::string address, const char* text, float right) {
    // The link is 200 wide and ends at right: 1060 gives 860 to 1060, and a second link with 900
    // ends at 900, to its left.
    look::place(parent, right - 100, y, {200, 112}, "More").add<MoreLink>(text).onTapped = [address] {
        openShopPage(address);
    };
}

void openShopPage(const std::string& address) { CanvasWebView::Show(address.empty() ? ShopPage::index : address); }

void OnClickItem1(const std::string& address) {
    // The address is copied into the closure, and this function runs again with it after the
    // sign-in, so a guest still gets to the farm or page that was tapped.
    if (!BaseUser::IsSignedIn()) CanvasWebView::AskToSignIn([address] { OnClickItem1(address); });
    else if (address == "farm") Sences::LoadScene("Farm");
    else openShopPage(address);
}

void enterPromotion(Promotion promotion, const engine::Object& anchor) {
    // Until the promotion has been entered, the tip is shown at the anchor and no page opens.
    if (!Category::Entered(promotion)) TipController::Get()->Show(promotion, anchor);
    else if (promotion == Promotion::adoption) Sences::LoadScene("Farm");
    else openShopPage({});
}

std::string productListPage(int category, int subcategory) {
    return engine::fill("kupola/public/pro_list.aspx?category1={0}&category2={1}", category, subcategory);
}

}  // namespace Tovani
