/*
 * Leads to the shop, or to the store page of a single game, and puts the button for that into a
 * row.
 */
#include "platform/shop/button_shop.h"

#include "engine/core/concat.h"
#include "engine/data/encoding.h"
#include "platform/account/endpoints.h"
#include "platform/account/notices.h"
#include "platform/front/scene_loading.h"
#include "platform/look/pieces.h"
#include "platform/shop/web_host.h"

namespace Tovani {

void ButtonShop::OnButtonClick(std::string_view dappid) {
    if (dappid.empty()) return AsyncLoadShop::Show();
    // This one has a page at a fixed path; other ids are put into the address of the store page.
    if (dappid == "miner") return CanvasWebView::Show(std::string(Constant::BagShop.path));
    // Escaped, so that an id with "&" can't add parameters.
    CanvasWebView::Show(
        engine::fill("kupola/public/game_store.aspx?dappid={0}&parent=farm", engine::percentEscaped(dappid)));
}

void ButtonShop::addToRow(engine::Object& row, engine::Vec2 centreFromTopLeft, std::string dappid) {
    // The handler owns its id, since the tap comes long after this call.
    const auto onClickBuy = [dappid = std::move(dappid)] {
        toast("生成订单中...");
        OnButtonClick(dappid);
    };
    look::iconButton(row, centreFromTopLeft, "ui/cart", onClickBuy, 92);
}

}  // namespace Tovani
