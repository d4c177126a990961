/*
 * Takes orders from the start of a payment to its settling. Wxpay and Alipay both go through
 * place(), which stores the order as unpaid and, under the payment's number, the number of its
 * order. The provider's report names just the payment; paid() follows it back to the order and
 * hands that to settle(), which moves vouchers, tribute, gems and water and marks the order paid.
 * Balances don't change before that.
 */
#include "server/shop/payments.h"

#include "platform/account/time_helper.h"
#include "server/account/accounts.h"
#include "server/core/endpoints.h"
#include "server/farm/kings.h"

namespace server {
namespace {

constexpr std::string_view orderName = "order";
constexpr std::string_view paymentName = "payment";
constexpr const char* vouchersGone = "红包不够了，请重新下单！";

// Keeps the order until the payment provider reports it paid under `payment`. Gives the reason when it can't be paid.
const char* place(Call& call, const std::string& payment, const Json& amount) {
    // Nothing is written until all the checks have passed, so a refused order stays as it was.
    auto number = call.body["order_no"].text();
    auto order = readOrder(call.store(), number);
    if (order["paid"].toBool()) return "这个订单已经付过款了！";
    if (order.has("total_cash_amount") && order["total_cash_amount"].toDecimal() != amount.toDecimal())
        return "订单金额错误！";
    // Only looks at the balance. The vouchers are taken in settle(), so paid() has to check once
    // more.
    if (!vouchersCover(call.store(), order)) return vouchersGone;
    // `amount` marks an order whose payment was begun, and placedOrders() relies on it too. A
    // second try finds it set and keeps the first time.
    if (!order.has("amount")) order.set("time", call.clock().text());  // it's ordered once, however late it's paid
    order.set("order_no", number)
        .set("ucode", order["ucode"].text(call.ucode))
        .set("amount", amount)
        .set("paid", false);
    order.set("subject", call.body["subject"].isNull() ? call.body["body"] : call.body["subject"]);
    call.store().write(number, orderName, order);
    // Each try adds a payment of its own that leads to the same order, so more than one of them
    // can be reported as paid.
    call.store().write(payment, paymentName, number);
    return nullptr;
}

// A tribute's worth is the king's.
void payTribute(Store& store, const Json& order) {
    auto king = order["king_ucode"].text();
    if (king.empty()) return;
    auto worth = order["total_amount"].toDecimal();
    countTribute(store, king, worth);
    // The tribute is counted even for a king without an account here; the vouchers need an account
    // to go to.
    if (!readAccount(store, king).isNull()) credit(store, king, "cash_voucher", worth);
}

Json wxpay(Call& call) {
    if (call.body["order_no"].text().empty()) return call.refuse("订单数据错误！");
    auto payment = "wx" + call.services.drawText(30);
    // This provider's fee comes in hundredths: 2900 is 29, the unit in which the order keeps its
    // total and Alipay sends its amount.
    if (auto why = place(call, payment, Decimal(call.body["total_fee"].toInt()) / 100)) return call.refuse(why);
    auto seconds = Tovani::utc::ConvertDateTimeInt(call.clock().now());
    return Json()
        .set("appid", "wx0rchard")
        .set("partnerid", "1900000001")
        .set("package", "Sign=WXPay")
        .set("noncestr", call.services.drawText(32))
        .set("timestamp", std::to_string(seconds))
        .set("prepayid", payment)
        .set("sign", call.services.drawText(32, "0123456789ABCDEF"));
}

Json alipay(Call& call) {
    if (call.body["order_no"].text().empty()) return call.refuse("订单数据错误！");
    // The prefix differs from the "wx" of the other provider, so their payment numbers can't meet
    // in the store.
    auto payment = "ali" + call.services.drawText(29);
    if (auto why = place(call, payment, call.body["total_amount"])) return call.refuse(why);
    // Written for a web page, as the provider's software isn't the only reader.
    return call.answer().set("order_info", "service=\"mobile.securitypay.pay\"&amp;out_trade_no=\"" + payment +
                                               "\"&amp;total_fee=\"" +
                                               call.body["total_amount"].toDecimal().toFixed(2) + "\"");
}

// The payment provider's report. It names the payment, never an amount. What is refused is paid back: meanwhile another
// order may have taken the vouchers. So is what the answer calls a `refund`: another payment has paid the order.
Json paid(Call& call) {
    auto payment = call.body["payment"].text();
    auto order = readOrder(call.store(), call.store().read(payment, paymentName).text());
    if (order.isNull()) return call.refuse("订单不存在！");
    if (order["paid"].toBool() && order["payment"].text() != payment) {
        // Written before `error` and `refund` are set, as those belong to the answer and not to
        // the stored order.
        writeOrder(call.store(), order.set("paid_twice", true));
        return order.set("error", 0).set("refund", true);
    }
    // The same payment may be reported again. Its vouchers are already spent by then, so checking
    // them could refuse an order that is paid; settle() then hands it back without crediting
    // anything twice.
    if (!order["paid"].toBool() && !vouchersCover(call.store(), order)) return call.refuse(vouchersGone);
    return settle(call.store(), order.set("payment", payment)).set("error", 0);
}

}  // namespace

Json readOrder(Store& store, const std::string& number) { return store.read(number, orderName); }

// The key comes from the order itself, so `order_no` must be set before the first write. place()
// sees to that.
void writeOrder(Store& store, const Json& order) { store.write(order["order_no"].text(), orderName, order); }

bool vouchersCover(Store& store, const Json& order) {
    auto vouchers = order["total_cash_voucher_amount"].toDecimal();
    // An order without vouchers passes without a look at the account.
    return vouchers <= 0 || readAccount(store, order["ucode"].text())["cash_voucher"].toDecimal() >= vouchers;
}

Thanks thanksFor(const Json& order) {
    auto worth = order["total_amount"].toDecimal();
    // An order worth 88 gives 8.8 gems and 176 water.
    return {.gems = worth / 10, .water = worth * 2};
}

// Doesn't check the voucher balance itself: call vouchersCover() first for an order that takes
// some.
Json settle(Store& store, Json order) {
    // Keeps a second call from taking the vouchers and giving the thanks again.
    if (order["paid"].toBool()) return order;
    credit(store, order["ucode"].text(), "cash_voucher", -order["total_cash_voucher_amount"].toDecimal());
    payTribute(store, order);
    auto thanks = thanksFor(order);
    credit(store, order["ucode"].text(), "gem", thanks.gems);
    credit(store, order["ucode"].text(), "water", thanks.water);
    writeOrder(store, order.set("paid", true));
    return order;
}

// Goes through the orders of all players and picks out this one's, so the work grows with the
// whole store.
std::vector<Json> placedOrders(Store& store, const std::string& ucode) {
    std::vector<Json> list;
    for (auto& row : store.all(orderName))
        if ((row.record["paid"].toBool() || row.record.has("amount")) && row.record["ucode"].text() == ucode)
            list.push_back(row.record);
    // Times are compared as text, so their format must sort the same way as the moments do.
    std::ranges::sort(list, std::ranges::greater(), [](auto& order) { return order["time"].text(); });
    return list;
}

// Product 1003 gives "free product 1003". Visitor::prizeCards() reads under the same name, so a
// change here loses sight of cards already stored.
std::string prizeName(int product) { return "free product " + std::to_string(product); }

std::span<const Endpoint> paymentEndpoints() {
    static const Endpoint endpoints[] = {
        {platformApi, "Wxpay", "POST", {}, Token::none, wxpay},
        {platformApi, "Alipay", "POST", {}, Token::none, alipay},
        {"/provider/", "paid", "POST", {}, Token::none, paid},
    };
    return endpoints;
}

}  // namespace server
