/*
 * Builds the pages around a player's account: signing in, the agreement, the player's own
 * overview, the bag shop and the pages for sharing. Each handler takes a Visitor, reads the sent
 * or asked fields and the account from it, and returns a finished document; the table at the end
 * ties handlers to page names. Small helpers make the cards and rows, which the overview page puts
 * together. Most handlers only read the store, but login opens a session and bags spends gems and
 * changes a game record.
 */
#include "platform/account/hashes.h"
#include "platform/catalogue/catalogue.h"
#include "server/account/accounts.h"
#include "server/account/sessions.h"
#include "server/games/game_records.h"
#include "server/pages/pieces.h"
#include "server/pages/visitor.h"
#include "server/shop/payments.h"

namespace server {
namespace {

// Serves both the empty form and its submission. Without a mobile number the form is simply shown;
// after a failed attempt it comes back with the number filled in, but not the password. An unknown
// number and a wrong password give the same message.
Response login(Visitor& visitor) {
    auto mobile = visitor.sent("mobile");
    Html wrong;
    if (!mobile.empty()) {
        auto ucode = findAccountByMobile(visitor.services.store, mobile);
        // The password is compared in the form GetMD5Pwd gives it, not as typed.
        if (!ucode.empty() && isPassword(visitor.services.store, ucode, Tovani::Util::GetMD5Pwd(visitor.sent("pwd")))) {
            // Account and token are set on the visitor before accountNews is called on it further
            // down; keep that order, as the visitor came in without this sign-in.
            visitor.account = readAccount(visitor.services.store, ucode);
            visitor.token = openSession(visitor.services.store, ucode);
            // The app opens the shop's first page in its place, so that no step back leads to a sign-in.
            return document("登录", fill("<script>history.replaceState(0,'','index.aspx')</script>{friend}{news}",
                                         {{"friend", friendSays("party-popper", "欢迎回来！")},
                                          {"news", visitor.accountNews("user-data")}}));
        }
        wrong = fill("<p style=\"color:#D93A58;margin-top:12px\">手机号码或密码错误！</p>", {});
    }
    return document(
        "登录",
        fill("<div class=centre>{face}<h1>欢迎来果园</h1><p class=note>登录后，赢来的都记在你名下。</p></div><br><form "
             "method=post>"
             "<input class=field name=mobile type=tel placeholder=手机号码 maxlength=15 required value=\"{mobile}\">"
             "<input class=field name=pwd type=password placeholder=密码 maxlength=40 required>{wrong}<br>"
             "<button class=go>登录</button></form><br><p class=\"note centre\">登录即同意"
             "<a href=\"{agreement}\"><u>用户协议</u></a></p>",
             {{"face", picture("deciduous-tree", 110)},
              {"mobile", mobile},
              {"wrong", wrong},
              {"agreement", shopPage("login_register_agreement.aspx")}}));
}

Response agreement(Visitor&) {
    constexpr std::pair<const char*, const char*> parts[] = {
        {"你的账号", "账号属于你，用手机号码登录。密码请记好，不要告诉别人。"},
        {"你赢来的", "宝石、金币、水滴和红包（购物时当代金券用）记在你的账号里，只在果园里使用，不能换成现金。"},
        {"你买到的", "价格以付款时为准。收到好物后七天内不喜欢，可以退货，邮费由我们承担。"},
        {"你的信息", "我们只保存送货和登录需要的信息：手机号码、昵称、收货地址。不卖给别人，不用来做别的事。"},
        {"一起玩", "用自己的手玩，不用外挂。漂流瓶里请好好说话，让人难过的话会被收走。"},
    };
    Html text;
    // A further pair in the list above is all that a new section needs.
    for (auto& [title, body] : parts) text += fill("<h2>{title}</h2><p>{body}</p>", {{"title", title}, {"body", body}});
    return document("用户协议",
                    fill("{text}<br><br>{close}",
                         {{"text", text}, {"close", goButton("check", "知道了", message({{"user-close", "1"}}))}}));
}

// Amounts below 10000 keep up to two decimals, larger ones none, so that they fit the narrow card:
// 12.345 is cut to two places, while 12345.2 shows as 12345.
Html balance(std::string_view pictureName, std::string_view name, const Json& amount) {
    auto value = amount.toDecimal();
    return fill("<div class=\"card chip\">{picture}<div class=round>{amount}</div><div class=note>{name}</div></div>",
                {{"picture", picture(pictureName, 38)},
                 {"amount", value.rounded(value < 10'000 ? 2 : 0).toText()},
                 {"name", name}});
}

// Nothing where there are no rows.
Html section(std::string_view title, const Html& rows) {
    if (rows.code.empty()) return {};
    return fill("<h2>{title}</h2><div class=\"card list\">{rows}</div>", {{"title", title}, {"rows", rows}});
}

// A row that is a link as a whole: picture, name with a note under it, and at the right a label
// that looks like a button. The address may be a shop page, as for prizes, or a message to the
// app, as for game wallets.
Html waitingRow(const std::string& address, std::string_view face, std::string_view name, const std::string& note,
                std::string_view action) {
    return fill(
        "<a href=\"{address}\">{picture}<div class=grow>{name}<div class=note>{note}</div></div>"
        "<span class=small style=\"width:68px\">{action}</span></a>",
        {{"address", address}, {"picture", picture(face, 32)}, {"name", name}, {"note", note}, {"action", action}});
}

Html prizes(Visitor& visitor) {
    Html rows;
    // One row for each card, not for each product: two cards for the same product give two rows,
    // each with its own card number in the link to the order page.
    for (auto& product : products())
        for (auto& card : visitor.prizeCards(product.id))
            rows += waitingRow(
                shopPage("order_info.aspx", {{"product_id", std::to_string(product.id)}, {"card_no", card.text()}}),
                product.picture, product.name, "编号：" + card.text(), "领取");
    return section("赢来的好物", rows);
}

// What was won in a game stays in its wallet until the player takes it out there.
Html gameWallets(Visitor& visitor) {
    // Field of the game record and the unit shown after its amount. The order here is the order in
    // the row's note.
    constexpr std::pair<const char*, const char*> balances[] = {
        {"bal_cash_voucher", "元"}, {"bal_water", "克"}, {"bal_dot", "超级积分"}};
    Html rows;
    for (auto& game : Tovani::Game::catalogue()) {
        auto record = readGame(visitor.services.store, visitor.ucode(), game);
        std::string waiting;
        // Rounded before the comparison, so 0.004 counts as nothing and isn't listed, though it
        // stays in the record. Amounts of 2.5 and 30 in the first two fields read "2.5元 · 30克".
        for (auto& [field, unit] : balances)
            if (auto amount = record[field].toDecimal().rounded(2); amount > 0)
                waiting += (waiting.empty() ? "" : " · ") + amount.toText() + unit;
        // A game with nothing waiting gets no row, and without rows section leaves out the heading
        // too. The link is a message carrying the dappid, not a page address.
        if (!waiting.empty())
            rows += waitingRow(message({{"user-game", std::string(game.dappid)}}), game.friendIcon, game.title, waiting,
                               "去提取");
    }
    return section("还在游戏钱包里", rows);
}

Response mine(Visitor& visitor) {
    // Everything below needs an account, so guests are turned away first.
    if (visitor.account.isNull()) return forMembers("我的", "还不认识你呢。");
    auto& a = visitor.account;
    // A stored avatar may be a file name: the part from the last dot is cut off further down, so
    // "fox.png" becomes the picture "fox". Without a dot, rfind gives npos and the name stays
    // whole.
    auto face = a["avatar"].text("fox");
    Html balances, orders;
    balances += balance("gem-stone", "宝石", a["gem"]);
    balances += balance("coin", "金币", a["gold"]);
    balances += balance("droplet", "水滴/克", a["water"]);
    balances += balance("ticket", "红包/元", a["cash_voucher"]);
    for (auto& order : placedOrders(visitor.services.store, visitor.ucode())) {
        auto product = findProduct(order["product_id"].toInt());
        // An order whose product has left the catalogue is passed over, as there's no name or
        // picture to show for it.
        if (!product) continue;
        // A paid order carries no tag. An unpaid one is marked as due while vouchersCover holds
        // for it, and as void otherwise. The day is the first ten characters of the stored time.
        orders += fill(
            "<a href=\"{page}\">{picture}<div class=grow>{name}<div class=note>{day}</div></div>{state}{price}</a>",
            {{"page", shopPage("order_pay_confirm.aspx", {{"order_no", order["order_no"].text()}})},
             {"picture", picture(product->picture, 32)},
             {"name", product->name},
             {"day", order["time"].text().substr(0, 10)},
             {"state", Html{order["paid"].toBool()                         ? ""
                            : vouchersCover(visitor.services.store, order) ? "<span class=\"tag due\">待付款</span>"
                                                                           : "<span class=tag>失效</span>"}},
             {"price", price(order["total_amount"].toDecimal())}});
    }
    // Tests the finished rows rather than the orders, so the hint also appears when every order
    // was passed over above.
    auto list = orders.code.empty() ? fill("<div class=\"card list\"><div>{bags}还没有订单，去逛逛吧。</div></div>",
                                           {{"bags", picture("shopping-bags", 32)}})
                                    : fill("<div class=\"card list\">{orders}</div>", {{"orders", orders}});
    return document("我的",
                    fill("<div class=row style=\"gap:14px;margin:8px 0 20px\"><div class=card "
                         "style=\"border-radius:99px;padding:9px\">{face}</div>"
                         "<div class=grow><h1 style=\"margin:0;font-size:24px\">{name}</h1><span class=note>邀请码 "
                         "{promo}</span></div></div>"
                         "<div class=four>{balances}</div>{prizes}<h2>我的订单</h2>{orders}{wallets}<h2>更多</h2><div "
                         "class=\"card list\">"
                         "<a href=\"{bags}\">{bag}背包小店</a><a href=\"{reward}\">{gift}收获的礼物</a><a "
                         "href=\"{agreement}\">{book}用户协议</a></div>",
                         {{"face", picture(face.substr(0, face.rfind('.')), 46)},
                          {"name", a["nick_name"].text("果友")},
                          {"promo", a["promo"].text()},
                          {"balances", balances},
                          {"prizes", prizes(visitor)},
                          {"orders", list},
                          {"wallets", gameWallets(visitor)},
                          {"bags", shopPage("bags.aspx")},
                          {"bag", picture("backpack", 32)},
                          {"reward", shopPage("reward.aspx")},
                          {"gift", picture("wrapped-gift", 32)},
                          {"agreement", shopPage("login_register_agreement.aspx")},
                          {"book", picture("books", 32)}}));
}

// The mining game's bags, for lucky gems.
Response bags(Visitor& visitor) {
    struct Bag {
        int type;
        const char *name, *note;
        int gems;
    };
    // The type is also the rank: a higher number is the better bag, and the comparisons with the
    // owned type below rely on that.
    constexpr Bag all[] = {{1, "高级背包", "商店里的道具能买到 30 件", 30},
                           {2, "超级背包", "背包满了，也能接着买道具", 80}};
    // The catalogue must keep a game under the dappid "miner", because the result is dereferenced
    // here.
    auto& miner = *Tovani::Game::findByDappid("miner");
    auto& store = visitor.services.store;
    // Guests may look at the shop; only an attempt to buy sends them to the sign-in notice. Past
    // this line a guest has sent no purchase, so the code that spends gems works with a real
    // account.
    if (visitor.account.isNull() && !visitor.sent("buy").empty())
        return forMembers("背包小店", "登录以后，才知道是谁的背包。");
    Html note, news;
    int owned = visitor.account.isNull() ? 0 : readGame(store, visitor.ucode(), miner)["backpack_type"].toInt();
    // Only a listed bag better than the owned one can be bought. With type 2 owned, a repeated
    // post for 1 or 2 changes nothing, so reloading after a purchase doesn't charge twice.
    if (auto bag = std::ranges::find(all, Json(visitor.sent("buy")).toInt(), &Bag::type);
        bag != std::end(all) && bag->type > owned) {
        // Having exactly the price is enough: 30 gems buy the first bag. An upgrade from type 1 to
        // type 2 costs the full 80, with nothing taken off for the old bag.
        if (visitor.account["gem"].toDecimal() < bag->gems) {
            note = fill("<p style=\"color:#D93A58\">宝石不够，再玩几局吧。</p><br>", {});
        } else {
            // Paying is a credit of a negative amount.
            credit(store, visitor.ucode(), "gem", -bag->gems);
            // The record is read again and only backpack_type replaced, so the game's other
            // fields, balances among them, are written back as they were.
            writeGame(store, visitor.ucode(), miner,
                      readGame(store, visitor.ucode(), miner).set("backpack_type", bag->type));
            // Brought up to date by hand, so that the news and the rows below already show the new
            // bag.
            owned = bag->type;
        }
    }
    if (owned > 0) news = visitor.accountNews();  // the page that has sold a bag may not have come
    Html rows;
    for (auto& bag : all) {
        // Owning type 2 marks both bags as owned. The button posts the bag's type as "buy" to this
        // same page.
        auto action = owned >= bag.type
                          ? fill("<span class=tag>已拥有</span>", {})
                          : fill(
                                "<form method=post><button class=small style=\"width:76px;gap:4px;font-size:16.7px\" "
                                "name=buy value={type}>{gem}{gems}</button></form>",
                                {{"type", bag.type}, {"gem", picture("gem-stone", 18)}, {"gems", bag.gems}});
        rows +=
            fill("<div>{picture}<div class=grow>{name}<div class=note>{note}</div></div>{action}</div>",
                 {{"picture", picture("backpack", 32)}, {"name", bag.name}, {"note", bag.note}, {"action", action}});
    }
    return document("背包小店",
                    fill("<div class=centre>{bag}<h1>多装一点，少跑一趟</h1></div><br>{note}<div class=\"card "
                         "list\">{rows}</div>{news}",
                         {{"bag", picture("backpack", 120)}, {"note", note}, {"rows", rows}, {"news", news}}));
}

Response article(Visitor&) {
    return document(
        "从一滴水开始",
        fill("<div "
             "class=centre>{tree}<h1>从一滴水开始</h1></"
             "div><br><p>每次刷新纪录，你都会赢到几克水。从游戏钱包里提取出来，就可以浇给果园里的树苗。</p><br>"
             "<p>树苗喝饱了就长大一点，长六次就结果。结的是什么？是你在商城里挑中的那件好物，免费送到家。</p><br>"
             "<p>不着急。一天浇一点，就像真的种树一样。</p><br>{go}",
             {{"tree", picture("potted-plant", 120)},
              {"go", goButton("play", "去赢水滴", shopPage("game_list.aspx"))}}));
}

// What a friend sees who opens a shared address.
Response promote(Visitor& visitor) {
    // The account is the one named in the address, the friend who shared it, not the visitor's
    // own. When there is none, the page still opens, with a general greeting and no invitation
    // code.
    auto friendly = readAccount(visitor.services.store, visitor.asked("ucode"));
    auto text =
        friendly.isNull() ? std::string("来果园，一起种树玩游戏") : friendly["nick_name"].text("果友") + " 请你来果园";
    Html code;
    if (!friendly.isNull())
        code = fill(
            "<div class=\"card centre\" style=\"padding:16px\"><div "
            "class=note>注册后到农场种下种子，在“领水滴”里填写邀请码，两个人都有礼物</div><h1>{promo}</h1></div><br>",
            {{"promo", friendly["promo"].text()}});
    return document(
        "果园",
        fill("<div class=centre>{tree}<h1>{text}</h1><p>玩两分钟的小游戏，种一棵会结礼物的树。</p></div><br>{code}{go}",
             {{"tree", picture("deciduous-tree", 140)},
              {"text", text},
              {"code", code},
              {"go", goButton("shopping-bag", "逛逛果园", shopPage("index.aspx"))}}));
}

}  // namespace

std::span<const PageRow> accountPages() {
    // A page is reachable only through its row here. The rows are static because the returned span
    // merely points at them.
    static constexpr PageRow rows[] = {
        {"login.aspx", login},        {"login_register_agreement.aspx", agreement},
        {"mine.aspx", mine},          {"bags.aspx", bags},
        {"ad/article.aspx", article}, {"ad/promote.aspx", promote},
    };
    return rows;
}

}  // namespace server
