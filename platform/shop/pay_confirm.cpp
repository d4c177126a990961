/*
 * Remembers the one payment under way and, when the phone reports its result, leads the player to
 * the shop's confirmation page. awaitPayment must run before the payment is asked for, because
 * paid takes the order number and the ordering page from it.
 */
#include "engine/data/encoding.h"
#include "engine/data/json.h"
#include "platform/shop/page_messages.h"
#include "platform/shop/web_host.h"

namespace Tovani {
namespace {

struct Payment {
    PayType type;
    std::string order_no;
    engine::Ref<ShopPage> orderPage;
};
std::optional<Payment> pending;  // replaced by each new order

}  // namespace

void CanvasWebView::awaitPayment(PayType type, std::string order_no, ShopPage& orderPage) {
    pending = {type, std::move(order_no), orderPage};
}

void CanvasWebView::paid(PayType type, const std::string& result) {
    const char* name = type == PayType::wxpay ? "wxpay" : "alipay";
    // A result of the other kind belongs to an order since replaced, and is dropped silently.
    if (pending && pending->type != type) return;
    auto host = Get();
    if (!host) return;
    if (!pending) {
        auto text =
            std::string(" payModel == null ") + (type == PayType::wxpay ? "Wxpay" : "Alipay") + "_Result=" + result;
        // As JSON text the message is a quoted script string, so quotes in the result can't end it
        // early.
        return host->page().web().run("alert(" + engine::Json(text).toText() + ")");
    }
    forgetOrders();
    // A page that lies below must not offer the order any longer.
    if (pending->orderPage && pending->orderPage.get() != &host->page()) pending->orderPage->restart();
    // Escaping keeps a result such as "a&b" one value of the query.
    host->page().show("kupola/public/order_pay_confirm.aspx?order_no=" + engine::percentEscaped(pending->order_no) +
                      "&pay_type=" + name + "&pay_result=" + engine::percentEscaped(result));
}

}  // namespace Tovani
