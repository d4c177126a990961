/*
 * Takes an order from its first sight to its end. order_info.aspx writes an unpaid order under a
 * new number and leads to itself with that number in the address; until the order is paid or has
 * an amount, each visit builds it anew from the address, the account and the stored delivery
 * address. order_pay_confirm.aspx settles orders that cost no money and shows the state of the
 * others. reward.aspx sends a ripe crop into the same path when it grows into goods, or else
 * credits the wallet. The handlers share nothing but the store, so a change has to be written
 * before the next page can see it.
 */
#include "platform/account/text_checks.h"
#include "server/account/accounts.h"
#include "server/farm/crops.h"
#include "server/pages/pieces.h"
#include "server/pages/visitor.h"
#include "server/shop/payments.h"

namespace server {
namespace {

// Limits both the number taken from the address and the link that adds one more.
constexpr int mostPieces = 9;
constexpr const char* whereTo = "登录以后，才知道送到谁家。";

// The number of what makes a product free for this player: a ripe crop of it, or the card of a challenge won for it.
struct Gift {
    // giftFor fills one of the two at most. Which one it is decides in payWithoutMoney whether a
    // card is removed or a crop is completed.
    std::string crop, card;
    const std::string& number() const { return crop.empty() ? card : crop; }
    explicit operator bool() const { return !number().empty(); }
};
/// What the crop grows into and is sent home; 0 for a fortune tree.
int productOf(const Json& crop) { return crop["type"].toInt() == 1 ? goldLeafRose.id : crop["pro_id"].toInt(); }

// A crop counts if its number is the one named, it is ripe, it hasn't been completed and it grows
// into this very product. Failing that, a prize card for the product will do: the named one if the
// player holds it, or else the first. The result can therefore bear another number than the one
// asked for, or a number when none was asked for, and a caller that needs one certain gift has to
// compare.
Gift giftFor(Visitor& visitor, const Product& product, const std::string& cropNumber, const std::string& card) {
    if (!visitor.asked("king_ucode").empty()) return {};  // what was won is the player's own, and no king's
    auto crop = readCrop(visitor.services.store, visitor.ucode());
    bool ripe = !cropNumber.empty() && crop["no"].text() == cropNumber && crop["ripe"].toBool() &&
                !crop["completed"].toBool() && productOf(crop) == product.id;
    if (ripe) return {.crop = cropNumber};
    auto cards = visitor.prizeCards(product.id);
    if (cards.empty()) return {};
    auto named = std::ranges::find(cards, card, [](auto& held) { return held.text(); });
    return {.card = (named == cards.end() ? cards.front() : *named).text()};
}

// Vouchers pay as much as they can, in whole cents.
Json newOrder(Visitor& visitor, const std::string& number, const Product& product, int pieces, const Gift& gift) {
    // A gift makes the total 0, so neither vouchers nor money are asked for it.
    Decimal total = gift ? 0 : product.price * pieces;
    // Cutting after the second decimal keeps the vouchers from paying more than is held: 12.345
    // becomes 1234.5, then 1234, then 12.34.
    Decimal held = (visitor.account["cash_voucher"].toDecimal() * 100).truncated() / 100;
    // With 100 held and a total of 79.80 the vouchers pay 79.80 and no money is left to pay; with
    // 20 held, 59.80 is left. The account itself isn't changed here, so several unpaid orders can
    // count on the same vouchers until vouchersCover is asked.
    Decimal vouchers = std::clamp(held, Decimal(0), total);
    auto address = visitor.services.store.read(visitor.ucode(), "address");
    Json order;
    order.set("order_no", number).set("ucode", visitor.ucode());
    order.set("product_id", product.id).set("subject", product.name).set("body", product.subname);
    order.set("price", gift ? 0 : product.price).set("total_number", pieces);
    order.set("total_amount", total)
        .set("total_cash_amount", total - vouchers)
        .set("total_cash_voucher_amount", vouchers);
    // The address is copied into the order, so a later change of the stored one doesn't touch an
    // order that is no longer rebuilt.
    order.set("address_name", address["to"])
        .set("address_mobile", address["phone"])
        .set("address", address["street"])
        .set("time", visitor.services.clock.text());
    if (gift) order.set("gift", gift.number());
    // A player named as their own king gives no tribute: the order stays an ordinary one and needs
    // a delivery address.
    if (auto king = visitor.asked("king_ucode"); !king.empty() && king != visitor.ucode())
        order.set("king_ucode", king);
    // Built anew, an order is unpaid again, so this must not replace one that has been paid.
    return order.set("paid", false);
}

Html orderLine(const Product& product, const Json& order) {
    return fill(
        "<div class=\"card row\" style=\"padding:12px;gap:12px\"><div "
        "style=\"background:{sky};border-radius:12px;padding:8px\">"
        "{picture}</div><div class=grow><h3>{name}</h3><div class=note>{note}</div><div class=row>{price}<span "
        "class=grow></span>"
        "<span class=note>× {pieces}</span></div></div></div>",
        {{"sky", pastel(product.id)},
         {"picture", picture(product.picture, 64)},
         {"name", product.name},
         {"note", product.subname},
         {"price", price(order["price"].toDecimal())},
         {"pieces", order["total_number"].toInt(1)}});
}

// What is still to be paid, and the ways to do it, stay in sight however low the page is.
Html sums(const Json& order, const Html& toPay = {}) {
    // Goods of 79.80 with vouchers of 20.00 show both numbers beside a sum of 59.80. Without
    // vouchers a plain label stands there. The box changes its class when there are buttons to
    // hold.
    auto vouchers = order["total_cash_voucher_amount"].toDecimal();
    auto name = vouchers > 0
                    ? fill("<span>实付 <span class=note>{goods} − 红包 {vouchers}</span></span>",
                           {{"goods", order["total_amount"].toDecimal().toFixed(2)}, {"vouchers", vouchers.toFixed(2)}})
                    : Html{"一共"};
    return fill(
        "<div class={kind}><div class=row>{name}"
        "<span class=grow></span><span class=big>{cash}</span></div><div class=stack>{toPay}</div></div>",
        {{"kind", toPay.code.empty() ? "sum" : "pay"},
         {"name", name},
         {"cash", price(order["total_cash_amount"].toDecimal())},
         {"toPay", toPay}});
}

// Gives the first fault found, or an empty text when there is none. The street isn't looked at,
// because orderInfo comes here only after one was sent. The messages are literals, so the view
// stays valid after the return.
std::string_view faultOf(const Json& address) {
    auto phone = address["phone"].text();
    if (address["to"].text().empty()) return "请填写收货人！";
    // Characters other than digits and hyphens are refused before IsPhoneNo is asked; an empty
    // number gets through to it.
    if (phone.find_first_not_of("0123456789-") != phone.npos || !Tovani::Util::IsPhoneNo(phone))
        return "请输入有效的手机号码！";
    return {};
}

Html addressForm(const Json& address, std::string_view fault = {}) {
    // The form has no action, so it is posted to the address of the page it stands on, and the
    // order number and the other fields there come along. After a fault it is filled with what was
    // typed.
    return fill(
        "<h2>送到哪里</h2><form method=post><input class=field name=to placeholder=收货人 maxlength=20 required "
        "value=\"{to}\">"
        "<input class=field name=phone type=tel placeholder=手机号码 maxlength=15 required value=\"{phone}\">"
        "<input class=field name=street placeholder=详细地址 maxlength=80 required value=\"{street}\">"
        "<p style=\"color:#D93A58;margin:10px 0;min-height:22px\">{fault}</p>"
        "<button class=go>就送这里</button></form>",
        {{"to", address["to"].text()},
         {"phone", address["phone"].text()},
         {"street", address["street"].text()},
         {"fault", fault}});
}

Html addressLine(const std::string& to, const std::string& phone, const std::string& street) {
    return fill("<div>{icon}<div class=grow>{to}　{phone}<div class=note>{street}</div></div></div>",
                {{"icon", picture("delivery-truck", 32)}, {"to", to}, {"phone", phone}, {"street", street}});
}

Html payButtons(const Json& order) {
    // With nothing left to pay, the server can finish the order itself through a posted form.
    // Otherwise the buttons are messages that hand the app the order and the way to pay.
    if (order["total_cash_amount"].toDecimal() == 0)
        // The address names the order: asked for again, it shows what became of it.
        return fill("<form method=post action=\"{page}\"><button class=go>{icon}{text}</button></form>",
                    {{"page", shopPage("order_pay_confirm.aspx", {{"order_no", order["order_no"].text()}})},
                     {"icon", icon(order.has("gift") ? "gift" : "wallet")},
                     {"text", order.has("gift") ? "0元领取" : "用红包付款"}});
    // Just one of the two flags is "true" in each call below.
    auto by = [&](const char* wxpay, const char* alipay) {
        return message({{"user-order", "1"},
                        {"alipay", alipay},
                        {"wxpay", wxpay},
                        {"order_no", order["order_no"].text()},
                        {"order_info", order.toText()}});
    };
    auto buttons = goButton("wallet", "微信支付", by("true", "false"));
    return buttons += plainButton("coin", "支付宝", by("false", "true"));
}

Html thanksOf(const Json& order) {
    auto [gems, water] = thanksFor(order);
    // Without gems there is nothing to tell of but the delivery.
    if (gems == 0) return Html{"48 小时内发出，到了记得查收。"};
    return fill(
        "{what}你 {gems} 颗宝石和 {water} 克水滴。",
        {{"what", order.has("king_ucode") ? Html{"国王收下了，回赠"} : Html{"48 小时内发出，到了记得查收。<br>送"}},
         {"gems", gems.toText()},
         {"water", water.toText()}});
}

// The order's state is the server's own; what the address says about the payment is no proof.
Response confirmation(Visitor& visitor, const Json& order) {
    // May be null when the product is no longer found; the page then goes without the order's line
    // and still shows its state.
    auto product = findProduct(order["product_id"].toInt());
    bool paid = order["paid"].toBool(), tribute = order.has("king_ucode");
    // Meanwhile another order has taken its vouchers: it can't be paid any more.
    bool lapsed = !paid && !vouchersCover(visitor.services.store, order);
    // A double payment is told before anything else, as such an order would otherwise get the
    // usual thanks or another text.
    auto text = order["paid_twice"].toBool() ? Html{"这个订单付了两次，多付的钱会原路退回。"}
                : paid                       ? thanksOf(order)
                : lapsed
                    ? Html{"红包已经用在别的订单上。<br>付过的钱会原路退回。"}
                    : fill("付过了？<a data-stay href=\"{page}\"><u>再看看</u></a>",
                           {{"page", shopPage("order_pay_confirm.aspx", {{"order_no", order["order_no"].text()}})}});
    // The link for a lapsed order leaves out order_no, so orderInfo draws a new number and works
    // out the vouchers from what is held by then.
    auto next = paid     ? goButton("shopping-bag", "继续逛", shopPage("index.aspx"))
                : lapsed ? goButton("cart", "重新下单",
                                    shopPage("order_info.aspx", {{"product_id", order["product_id"].text()},
                                                                 {"number", order["total_number"].text()},
                                                                 {"king_ucode", order["king_ucode"].text()}}))
                         : payButtons(order);
    auto fact = [](std::string_view name, const std::string& value) {
        return fill("<div><span class=note>{name}</span><span class=grow></span>{value}</div>",
                    {{"name", name}, {"value", value}});
    };
    // Cuts the seconds off and puts a space where the T stood between date and time.
    auto time = order["time"].text().substr(0, 16);
    std::ranges::replace(time, 'T', ' ');
    Html facts;
    if (!tribute)
        facts += addressLine(order["address_name"].text(), order["address_mobile"].text(), order["address"].text());
    facts += fact("订单编号", order["order_no"].text());
    facts += fact("下单时间", time);
    auto told = fill("<div class=\"card list\">{facts}</div>", {{"facts", facts}});
    // The next step stands here once the order is paid; before that it goes into the box of sums,
    // and an empty piece takes its place here so that it doesn't show twice.
    auto ways = fill("<div class=stack>{next}{home}</div><br>",
                     {{"next", paid ? Html{"<br>"} += next : Html{}},
                      {"home", plainButton("list", "我的订单", shopPage("mine.aspx"))}});
    return document(
        paid     ? "订单完成"
        : lapsed ? "订单失效"
                 : "等待付款",
        fill("<div class=centre>{face}<h1>{title}</h1><p>{text}</p></div><br>{line}{sums}{first}{then}{news}",
             {{"face", picture(paid ? "party-popper" : "hourglass-not-done", 72)},
              {"title", paid     ? tribute ? "献礼成功" : "好物上路啦"
                        : lapsed ? "这个订单失效了"
                                 : "还没有收到付款"},
              {"text", text},
              {"line", product ? orderLine(*product, order) : Html{}},
              {"sums", sums(order, paid ? Html{} : next)},
              {"first", paid ? told : ways},
              {"then", paid ? ways : told},
              {"news", paid ? visitor.accountNews() : Html{}}}));
}

Response noOrder(std::string_view why) {
    return document("订单",
                    fill("{friend}<br>{next}", {{"friend", friendSays("snail", why)},
                                                {"next", goButton("shopping-bag", "继续逛", shopPage("index.aspx"))}}));
}

// A 303 has the browser fetch the page with GET, so loading it again doesn't post the form a
// second time.
Response leadTo(const std::string& page) { return {.status = 303, .headers = {{"Location", page}}}; }

// The address names the order, so that a way back leads to what became of it, and not to another one.
Response orderInfo(Visitor& visitor) {
    if (visitor.account.isNull()) return forMembers("订单", whereTo);
    auto product = findProduct(visitor.askedNumber("product_id"));
    if (!product) return document("订单", friendSays("snail", "这件好物已经卖完了。"));
    auto& store = visitor.services.store;
    auto cropNumber = visitor.asked("crops_no"), card = visitor.asked("card_no");
    auto gift = giftFor(visitor, *product, cropNumber, card);
    // An older page leads here after its gift was taken.
    if (auto& taken = cropNumber.empty() ? card : cropNumber; !taken.empty() && !gift) {
        for (auto& order : placedOrders(store, visitor.ucode()))
            if (order["gift"].text() == taken) return confirmation(visitor, order);
        return document("订单", friendSays("seedling", "这份礼物还没有准备好。"));
    }
    // A gift is a single piece. Otherwise 0 becomes 1 and 12 becomes 9.
    int pieces = gift ? 1 : std::clamp(visitor.askedNumber("number"), 1, mostPieces);
    auto number = visitor.asked("order_no");
    // Leads back to this page with what it needs to build the same order again; a field missing
    // here would be lost at the next step. The number is captured by reference, so the one drawn
    // below is already in the address that leadTo gets.
    auto self = [&](int amount, const std::string& edit = {}) {
        return shopPage("order_info.aspx", {{"product_id", std::to_string(product->id)},
                                            {"number", std::to_string(amount)},
                                            {"king_ucode", visitor.asked("king_ucode")},
                                            {"crops_no", cropNumber},
                                            {"card_no", card},
                                            {"edit", edit},
                                            {"order_no", number}});
    };
    // The first visit stores the order at once, even before a delivery address is known, and leads
    // to the address with its number. Loading that page again works on the same order and doesn't
    // start another.
    if (number.empty()) {
        number = visitor.services.drawText(12, "0123456789");
        writeOrder(store, newOrder(visitor, number, *product, pieces, gift));
        return leadTo(self(pieces, visitor.asked("edit")));
    }
    auto order = readOrder(store, number);
    // An order of another player gets the same answer as a number that doesn't exist.
    if (order["ucode"].text() != visitor.ucode()) return noOrder("没有找到这个订单。");
    // Past this point the order is rebuilt, so one that is paid or has an amount must leave here:
    // newOrder would drop those fields.
    if (order["paid"].toBool() || order.has("amount")) return confirmation(visitor, order);
    // Takes in a changed count, price, gift or voucher balance under the same number. It is stored
    // further down, once the delivery address is settled.
    order = newOrder(visitor, number, *product, pieces, gift);
    auto show = [line = orderLine(*product, order)](const Html& content) {
        return document("订单", fill("{line}{content}", {{"line", line}, {"content", content}}));
    };
    // A street in the request tells that the address form was sent. After a fault nothing is
    // stored and the form comes back. Otherwise the way leads to this page without edit, which
    // would open the form again.
    if (auto street = visitor.sent("street"); !street.empty()) {
        Json typed;
        typed.set("to", visitor.sent("to")).set("phone", visitor.sent("phone")).set("street", street);
        if (auto fault = faultOf(typed); !fault.empty()) return show(addressForm(typed, fault));
        store.write(visitor.ucode(), "address", typed);
        return leadTo(self(pieces));
    }
    auto address = store.read(visitor.ucode(), "address");
    const bool tribute = order.has("king_ucode");  // it isn't sent to its giver
    if (!tribute && (address.isNull() || !visitor.asked("edit").empty())) return show(addressForm(address));
    // Must come before the buttons are shown, as the confirmation page reads the order from the
    // store by its number and has to find the sums seen here.
    writeOrder(store, order);

    Html amount, where;
    // A gift has no count to choose. At the limits the links lead to the same count: less stays at
    // 1 and more at 9.
    if (!gift)
        amount = fill(
            "<h2>买几件<span class=row style=\"font-size:20px\"><a class=\"small light\" data-stay "
            "href=\"{less}\">{minus}</a>"
            "<span style=\"width:32px;text-align:center\">{pieces}</span><a class=\"small light\" "
            "data-stay href=\"{more}\">{plus}</a></span></h2>",
            {{"less", self(std::max(1, pieces - 1))},
             {"more", self(std::min(mostPieces, pieces + 1))},
             {"minus", icon("minus")},
             {"plus", icon("add")},
             {"pieces", pieces}});
    if (!tribute)
        where =
            fill("<h2>送到<a data-stay href=\"{edit}\">换地址 ›</a></h2><div class=\"card list\">{address}</div>",
                 {{"edit", self(pieces, "1")},
                  {"address", addressLine(address["to"].text(), address["phone"].text(), address["street"].text())}});
    return show(fill("{amount}{where}{sums}",
                     {{"amount", amount}, {"where", where}, {"sums", sums(order, payButtons(order))}}));
}

// An order that costs no money is paid by its page. Gives what went wrong, if anything.
std::string_view payWithoutMoney(Visitor& visitor, Json& order) {
    auto& store = visitor.services.store;
    // Keeps a posted form from settling an order that still needs money.
    if (order["total_cash_amount"].toDecimal() != 0) return "还没有收到付款。";
    if (auto number = order["gift"].text(); !number.empty()) {
        int product = order["product_id"].toInt();
        // The gift is looked up again, since it may have been used after the order was written.
        // The number is passed both as crop and as card, because the order doesn't say which it
        // was.
        auto gift = giftFor(visitor, *findProduct(product), number, number);
        // giftFor may offer another card of the same product; the comparison refuses to use that
        // one up in place of the order's own.
        if (gift.number() != number) return "这份礼物已经领过了。";
        // Uses the gift up before the order is settled: the card is taken out of the stored list,
        // or the crop is marked completed, so giftFor won't find that number again.
        if (gift.crop.empty()) {
            auto left = visitor.prizeCards(product);
            std::erase_if(left, [&](auto& card) { return card.text() == number; });
            store.write(visitor.ucode(), prizeName(product), left);
        } else {
            writeCrop(store, visitor.ucode(), readCrop(store, visitor.ucode()).set("completed", true));
        }
    } else if (!vouchersCover(store, order)) {
        return "红包不够了，请重新下单。";
    }
    // The caller's order is replaced by the settled one, so that the confirmation shows its new
    // state.
    order = settle(store, order);
    return {};
}

Response payConfirm(Visitor& visitor) {
    if (visitor.account.isNull()) return forMembers("订单", "登录以后，就能看到这个订单。");
    auto order = readOrder(visitor.services.store, visitor.asked("order_no"));
    if (order["ucode"].text() != visitor.ucode()) return noOrder("没有找到这个订单。");
    // Just looking at the page pays nothing; it takes a post. A post repeated for a paid order
    // skips the payment and shows the order as it is.
    if (visitor.request.method == "POST" && !order["paid"].toBool())
        if (auto fault = payWithoutMoney(visitor, order); !fault.empty()) return noOrder(fault);
    return confirmation(visitor, order);
}

// What a ripe crop brings.
Response reward(Visitor& visitor) {
    if (visitor.account.isNull()) return forMembers("收获", whereTo);
    auto& store = visitor.services.store;
    auto crop = readCrop(store, visitor.ucode());
    // The checks go from no seed to completed to ripe, and each leaves with its own answer, so the
    // code below deals with a ripe crop that hasn't been claimed.
    if (!crop["seed"].toBool()) return document("收获", friendSays("seedling", "地还空着，先种一颗种子吧。"));
    if (crop["completed"].toBool())  // maybe by this page, whose answer was lost
        return document("收获", fill("{friend}{news}", {{"friend", friendSays("party-popper", "这份礼物已经领过了。")},
                                                        {"news", visitor.accountNews()}}));
    if (!crop["ripe"].toBool()) return document("收获", friendSays("seedling", "树苗还在长，结果了再来领礼物。"));
    // Goods go through an order. The crop isn't completed here but when that order is paid, so
    // leaving the order page halfway doesn't lose it.
    if (int product = productOf(crop)) {
        auto order =
            shopPage("order_info.aspx", {{"product_id", std::to_string(product)}, {"crops_no", crop["no"].text()}});
        return document("收获", fill("{friend}<br>{go}", {{"friend", friendSays("wrapped-gift", "你种的好物成熟了！")},
                                                          {"go", goButton("gift", "送到我家", order)}}));
    }
    constexpr int gems = 50, gold = 500, vouchers = 28;  // what the seed was said to be worth, for any goods
    auto gift = fill(
        "<div class=three><div class=\"card chip\">{ticket}{vouchers} 元红包</div>"
        "<div class=\"card chip\">{gem}{gems} 宝石</div><div class=\"card chip\">{coin}{gold} 金币</div></div><br>",
        {{"ticket", picture("ticket", 38)},
         {"vouchers", vouchers},
         {"gem", picture("gem-stone", 38)},
         {"gems", gems},
         {"coin", picture("coin", 38)},
         {"gold", gold}});
    // The first visit shows the gift and a form; the credit waits until that form sends its claim
    // field back.
    if (visitor.sent("claim").empty())
        return document(
            "收获",
            fill("{friend}<br>{gift}<form method=post><input type=hidden name=claim value=1><button "
                 "class=go>{icon}收下</button></form>",
                 {{"friend", friendSays("coin", "你种的作物成熟了！")}, {"gift", gift}, {"icon", icon("gift")}}));
    credit(store, visitor.ucode(), "gem", gems);
    credit(store, visitor.ucode(), "gold", gold);
    credit(store, visitor.ucode(), "cash_voucher", vouchers);
    // This mark is what turns a later claim away at the check above; without it the same crop
    // could be credited again.
    writeCrop(store, visitor.ucode(), crop.set("completed", true));
    return document("收获",
                    fill("{friend}<br>{gift}{news}", {{"friend", friendSays("party-popper", "礼物放进你的钱包了。")},
                                                      {"gift", gift},
                                                      {"news", visitor.accountNews()}}));
}

}  // namespace

std::span<const PageRow> orderPages() {
    // Both reward addresses share one handler, so a crop claimed through one counts as completed
    // for the other.
    static constexpr PageRow rows[] = {
        {"order_info.aspx", orderInfo},
        {"order_pay_confirm.aspx", payConfirm},
        {"reward.aspx", reward},
        {"gift/plant_reward.aspx", reward},
    };
    return rows;
}

}  // namespace server
