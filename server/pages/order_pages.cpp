#include "platform/account/text_checks.h"
#include "server/account/accounts.h"
#include "server/farm/crops.h"
#include "server/pages/pieces.h"
#include "server/pages/visitor.h"
#include "server/shop/payments.h"

namespace server {
namespace {

constexpr int mostPieces = 9;

Response forMembers(std::string_view title) {
    return document(title,
                    fill("{friend}<br>{login}", {{"friend", friendSays("dog-face", "登录以后，才知道送到谁家。")},
                                                 {"login", goButton("user", "登录", shopPage("login.aspx"))}}));
}

// What makes a product free for this player: a ripe crop of it, or a challenge won for it.
struct Gift {
    bool crop = false, challenge = false;
    explicit operator bool() const { return crop || challenge; }
};
Gift giftFor(Visitor& visitor, const Product& product) {
    auto crop = readCrop(visitor.services.store, visitor.ucode());
    auto asked = visitor.asked("crops_no");
    return {.crop = !asked.empty() && crop["no"].text() == asked && crop["ripe"].toBool() &&
                    !crop["completed"].toBool() && crop["pro_id"].toInt() == product.id,
            .challenge = !visitor.prizeCard(product.id).empty()};
}

Json newOrder(Visitor& visitor, const Product& product, int pieces, const Decimal& cost) {
    Json order;
    order.set("order_no", visitor.services.drawText(12, "0123456789")).set("ucode", visitor.ucode());
    order.set("product_id", product.id).set("subject", product.name).set("body", product.subname);
    order.set("total_number", pieces)
        .set("total_amount", Decimal(product.price * pieces))
        .set("total_cash_amount", cost);
    order.set("address", visitor.services.store.read(visitor.ucode(), "address"))
        .set("time", visitor.services.clock.text());
    if (auto king = visitor.asked("king_ucode"); !king.empty() && king != visitor.ucode())
        order.set("king_ucode", king);
    return order.set("paid", cost == 0);
}

Html orderLine(const Product& product, int pieces, const Decimal& cost) {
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
         {"price", price(cost)},
         {"pieces", pieces}});
}

std::string_view faultOf(const Json& address) {
    auto phone = address["phone"].text();
    if (address["to"].text().empty()) return "请填写收货人！";
    if (phone.find_first_not_of("0123456789-") != phone.npos || !Tovani::Util::IsPhoneNo(phone))
        return "请输入有效的手机号码！";
    return {};
}

Html addressForm(const Json& address, std::string_view fault = {}) {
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

Html addressLine(const Json& address, const std::string& edit) {
    return fill(
        "<h2>送到<a data-stay href=\"{edit}\">换地址 ›</a></h2><div class=\"card list\"><div>{icon}<div "
        "class=grow>{to}　{phone}"
        "<div class=note>{street}</div></div></div></div>",
        {{"edit", edit},
         {"icon", picture("delivery-truck", 32)},
         {"to", address["to"].text()},
         {"phone", address["phone"].text()},
         {"street", address["street"].text()}});
}

Html payButtons(const Json& order) {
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

Response confirmation(Visitor& visitor, const Json& order);

Response orderInfo(Visitor& visitor) {
    if (visitor.account.isNull()) return forMembers("订单");
    auto product = findProduct(visitor.askedNumber("product_id"));
    if (!product) return document("订单", friendSays("snail", "这件好物已经卖完了。"));
    auto& store = visitor.services.store;
    auto gift = giftFor(visitor, *product);
    int pieces = gift ? 1 : std::clamp(visitor.askedNumber("number"), 1, mostPieces);
    Decimal cost = gift ? 0 : product->price * pieces;
    auto line = orderLine(*product, pieces, cost);
    if (auto street = visitor.asked("street"); !street.empty()) {
        Json typed;
        typed.set("to", visitor.asked("to")).set("phone", visitor.asked("phone")).set("street", street);
        if (auto fault = faultOf(typed); !fault.empty())
            return document("订单", fill("{line}{form}", {{"line", line}, {"form", addressForm(typed, fault)}}));
        store.write(visitor.ucode(), "address", typed);
    }
    auto address = store.read(visitor.ucode(), "address");
    if (address.isNull() || (!visitor.asked("edit").empty() && visitor.asked("street").empty()))
        return document("订单", fill("{line}{form}", {{"line", line}, {"form", addressForm(address)}}));

    if (gift && !visitor.asked("claim").empty()) {
        if (gift.crop) writeCrop(store, visitor.ucode(), readCrop(store, visitor.ucode()).set("completed", true));
        else store.remove(visitor.ucode(), prizeName(product->id));
        auto order = newOrder(visitor, *product, pieces, cost);
        writeOrder(store, order);
        return confirmation(visitor, order);
    }

    Html pay;
    if (gift) {
        pay = fill(
            "<form method=post><input type=hidden name=claim value=1><button class=go>{icon}0元领取</button></form>",
            {{"icon", icon("gift")}});
    } else {
        auto order = newOrder(visitor, *product, pieces, cost);
        writeOrder(store, order);
        pay = payButtons(order);
    }
    auto self = [&](int number, const char* edit = "") {
        return shopPage("order_info.aspx", {{"product_id", std::to_string(product->id)},
                                            {"number", std::to_string(number)},
                                            {"king_ucode", visitor.asked("king_ucode")},
                                            {"crops_no", visitor.asked("crops_no")},
                                            {"edit", edit}});
    };
    Html amount;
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
    return document(
        "订单", fill("{line}{amount}{address}<div class=row style=\"margin:24px 0 16px\">一共<span class=grow></span>"
                     "<span class=big>{total}</span></div><div class=stack>{pay}</div>",
                     {{"line", line},
                      {"amount", amount},
                      {"address", addressLine(address, self(pieces, "1"))},
                      {"total", price(cost)},
                      {"pay", pay}}));
}

// The order's state is the server's own; what the address says about the payment is no proof.
Response confirmation(Visitor& visitor, const Json& order) {
    auto product = findProduct(order["product_id"].toInt());
    bool paid = order["paid"].toBool();
    auto again = fill("付过了？<a data-stay href=\"{page}\"><u>再看看</u></a>",
                      {{"page", shopPage("order_pay_confirm.aspx", {{"order_no", order["order_no"].text()}})}});
    return document(
        paid ? "订单完成" : "等待付款",
        fill("<div class=centre>{face}<h1>{title}</h1><p>{text}</p></div><br>{line}<br><div "
             "class=stack>{next}{home}</div>{news}",
             {{"face", picture(paid ? "party-popper" : "hourglass-not-done", paid ? 120 : 72)},
              {"title", paid ? "好物上路啦" : "还没有收到付款"},
              {"text", paid ? Html{"48 小时内发出，到了记得查收。"} : again},
              {"line", product
                           ? orderLine(*product, order["total_number"].toInt(1), order["total_cash_amount"].toDecimal())
                           : Html{}},
              {"next", paid ? goButton("shopping-bag", "继续逛", shopPage("index.aspx")) : payButtons(order)},
              {"home", plainButton("list", "我的订单", shopPage("mine.aspx"))},
              {"news", paid ? visitor.accountNews() : Html{}}}));
}

Response payConfirm(Visitor& visitor) {
    auto order = readOrder(visitor.services.store, visitor.asked("order_no"));
    if (order.isNull() || order["ucode"].text() != visitor.ucode())
        return document("订单", friendSays("snail", "没有找到这个订单。"));
    return confirmation(visitor, order);
}

// What a ripe rose or fortune tree brings.
Response reward(Visitor& visitor) {
    if (visitor.account.isNull()) return forMembers("收获");
    auto& store = visitor.services.store;
    auto crop = readCrop(store, visitor.ucode());
    if (!crop["ripe"].toBool() || crop["completed"].toBool())
        return document("收获", friendSays("seedling", "树苗还在长，结果了再来领礼物。"));
    if (int product = crop["pro_id"].toInt(); crop["type"].toInt() == 3) {
        auto order =
            shopPage("order_info.aspx", {{"product_id", std::to_string(product)}, {"crops_no", crop["no"].text()}});
        return document("收获", fill("{friend}<br>{go}", {{"friend", friendSays("wrapped-gift", "你种的好物成熟了！")},
                                                          {"go", goButton("gift", "送到我家", order)}}));
    }
    constexpr int gems = 50, gold = 500;
    auto gift = fill(
        "<div class=four style=\"grid-template-columns:1fr 1fr\"><div class=\"card chip\">{gem}{gems} 宝石</div>"
        "<div class=\"card chip\">{coin}{gold} 金币</div></div><br>",
        {{"gem", picture("gem-stone", 38)}, {"gems", gems}, {"coin", picture("coin", 38)}, {"gold", gold}});
    if (visitor.asked("claim").empty())
        return document(
            "收获", fill("{friend}<br>{gift}<form method=post><input type=hidden name=claim value=1><button "
                         "class=go>{icon}收下</button></form>",
                         {{"friend", friendSays("rose", "你种的树结果了！")}, {"gift", gift}, {"icon", icon("gift")}}));
    credit(store, visitor.ucode(), "gem", gems);
    credit(store, visitor.ucode(), "gold", gold);
    writeCrop(store, visitor.ucode(), crop.set("completed", true));
    return document("收获",
                    fill("{friend}<br>{gift}{news}", {{"friend", friendSays("party-popper", "礼物放进你的钱包了。")},
                                                      {"gift", gift},
                                                      {"news", visitor.accountNews()}}));
}

}  // namespace

std::span<const PageRow> orderPages() {
    static constexpr PageRow rows[] = {
        {"order_info.aspx", orderInfo},
        {"order_pay_confirm.aspx", payConfirm},
        {"reward.aspx", reward},
        {"gift/plant_reward.aspx", reward},
    };
    return rows;
}

}  // namespace server
