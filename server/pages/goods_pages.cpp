/*
 * Builds the shop's front page, the discover page, the product list and the page of a single
 * product. What is on show for the day is worked out from the clock's day number alone, so nothing
 * is stored for it and everyone sees the same goods. The product page doesn't change any order or
 * prize: it reads what the player holds and hands it on in links to order_info.aspx or in messages
 * to the app.
 */
#include "server/pages/pieces.h"
#include "server/pages/visitor.h"
#include "server/shop/payments.h"

namespace server {
namespace {

// The ids have gaps, so a name is found by searching for its id and not by its place.
constexpr std::array<std::pair<int, std::string_view>, 6> categoryNames = {
    {{1, "兴趣"}, {2, "箱包"}, {3, "配饰"}, {6, "美妆"}, {7, "运动"}, {8, "生活"}}};

const Product& productOfTheDay(Visitor& visitor) {
    // The catalogue repeats after as many days as it has goods: with 60 of them, day 125 shows the
    // one at index 5.
    return products()[static_cast<size_t>(visitor.services.clock.day()) % products().size()];
}

// As many as the day's count picks, another set every day.
std::vector<const Product*> daily(Visitor& visitor, size_t count, size_t apart) {
    std::vector<const Product*> list;
    // Each day starts one step of apart further. With 10 goods 5 apart, day 2 takes the indexes
    // 11, 16, up to 56, and day 3 takes 16 up to 61, so neighbouring days share nine of them. The
    // remainder wraps the indexes round the catalogue. No product comes twice as long as the
    // catalogue's size, divided by its greatest common divisor with apart, is at least count: 60
    // goods 5 apart give 12 different ones.
    auto first = static_cast<size_t>(visitor.services.clock.day()) * apart + 1;
    for (size_t i = 0; i < count; i++) list.push_back(&products()[(first + i * apart) % products().size()]);
    return list;
}

Html hero(const Product& product) {
    return fill(
        "<a href=\"{page}\" class=row "
        "style=\"background:linear-gradient(100deg,#F1EAFF,#CFBCFA);border-radius:17px;padding:16px;"
        "color:#42267C\"><div class=grow><div>今日一件</div><h1>{name}</h1><div>{note}</div><br>"
        "<span class=go "
        "style=\"width:140px;height:42px;font-size:18px;border-radius:15px\">{cart}去看看</span></div>{picture}</a>",
        {{"page", shopPage("pro_detail_t.aspx", {{"pid", std::to_string(product.id)}})},
         {"name", product.name},
         {"note", product.subname},
         {"cart", icon("cart")},
         {"picture", picture(product.picture, 112)}});
}

Html categoryChips() {
    Html chips;
    for (auto& tile : subcategories()) {
        if (!tile.hot) continue;
        // The result is used without a check for the end, so the category of a hot tile must be
        // listed in categoryNames. The chip takes its picture from the tile, but its name and link
        // from the whole category.
        auto name = std::ranges::find(categoryNames, tile.category, &std::pair<int, std::string_view>::first)->second;
        chips += fill("<a class=\"card chip\" href=\"{page}\">{picture}{name}</a>",
                      {{"page", shopPage("pro_list.aspx", {{"category1", std::to_string(tile.category)}})},
                       {"picture", picture(tile.picture, 38)},
                       {"name", name}});
    }
    return fill("<div class=three>{chips}</div>", {{"chips", chips}});
}

Response index(Visitor& visitor) {
    return document("商城", fill("{hero}<h2>逛一逛</h2>{chips}<h2>今日好物<a href=\"{all}\">全部 ›</a></h2>{goods}",
                                 {{"hero", hero(productOfTheDay(visitor))},
                                  {"chips", categoryChips()},
                                  {"all", shopPage("pro_list.aspx")},
                                  {"goods", productGrid(daily(visitor, 10, 5))}}));
}

Html story(std::string_view colours, std::string_view title, std::string_view text, std::string_view pictureName,
           const std::string& page) {
    return fill(
        "<a class=row href=\"{page}\" "
        "style=\"border-radius:17px;padding:16px;margin-bottom:12px;background:linear-gradient(100deg,{colours})\">"
        "<div class=grow><h2 style=\"margin:0 0 6px\">{title}</h2><p>{text}</p></div>{picture}</a>",
        {{"page", page},
         {"colours", colours},
         {"title", title},
         {"text", text},
         {"picture", picture(pictureName, 84)}});
}

Response discover(Visitor& visitor) {
    auto picks = daily(visitor, 8, 7);
    Html stories;
    stories += story("#DDF9EC,#9CE2CF", "从一滴水开始", "赢来的水，浇到树苗结果。", "potted-plant",
                     shopPage("ad/article.aspx"));
    stories += story("#FFEBCB,#FFC78C", "两分钟的游戏", "排队时玩一局，破了纪录有奖励。", "joystick",
                     shopPage("game_list.aspx"));
    return document("发现",
                    fill("{stories}<h2>果友都在看</h2>{goods}", {{"stories", stories}, {"goods", productGrid(picks)}}));
}

Response productList(Visitor& visitor) {
    // Zero stands for no choice and leaves that filter out; two choices must both fit.
    int category = visitor.askedNumber("category1"), subcategory = visitor.askedNumber("category2");
    std::vector<const Product*> found;
    for (auto& product : products())
        if ((!category || product.category == category) && (!subcategory || product.subcategory == subcategory))
            found.push_back(&product);
    std::string_view title = "全部好物";
    for (auto& [id, name] : categoryNames)
        if (id == category) title = name;
    // Runs after the categories, so the narrower name wins: the page of a subcategory bears the
    // tile's name even when its category was given too.
    for (auto& tile : subcategories())
        if (tile.id == subcategory) title = tile.name;
    if (found.empty()) return document(title, friendSays("bear", "这里的好物还在路上，过几天再来看看。"));
    return document(title, productGrid(found));
}

// What the app gets about the product when a tree or a challenge is started for it. The three
// prices are the same number under different names.
Json challengeCard(const Product& product) {
    Json card;
    card.set("product_id", product.id).set("product_name", product.name).set("product_subname", product.subname);
    card.set("original_price", product.price).set("cash_price", product.price).set("price", product.price);
    return card.set("pic", "goods/" + std::string(product.picture) + ".png");
}

// What the player got as a gift today, so that no page seen before offers it anew.
std::string giftOrderToday(Visitor& visitor, const Product& product) {
    // The first ten characters are taken as the date, and an order counts for today when its time
    // begins with them.
    auto today = visitor.services.clock.text().substr(0, 10);
    for (auto& order : placedOrders(visitor.services.store, visitor.ucode()))
        if (order.has("gift") && order["product_id"].toInt() == product.id && order["time"].text().starts_with(today))
            return order["order_no"].text();
    return {};
}

Response productDetail(Visitor& visitor) {
    auto product = findProduct(visitor.askedNumber("pid"));
    if (!product) return document("好物", friendSays("snail", "这件好物已经卖完了。"));
    auto king = visitor.asked("king_ucode");
    // With a king in the address the list stays empty, so a prize isn't offered as a tribute and
    // the price shown is the full one.
    auto prizes = king.empty() ? visitor.prizeCards(product->id) : Json::List();
    const bool won = !prizes.empty();
    // Without a prize card_no is empty, and the order page takes that as an ordinary purchase
    // unless it finds a card itself.
    auto order = shopPage("order_info.aspx", {{"product_id", std::to_string(product->id)},
                                              {"number", "1"},
                                              {"king_ucode", king},
                                              {"king_no", visitor.asked("king_no")},
                                              {"card_no", won ? prizes[0].text() : ""}});
    // One text serves both messages below; message escapes it for the address.
    auto card = challengeCard(*product).toText();
    Html buy = goButton("cart", king.empty() ? "立即购买" : "进贡", order), ways;
    // The order of the cases matters. A prize still held comes first, so a second one can be taken
    // on a day when the first was already ordered. Next comes today's gift order, whose button
    // leads to that order while buying another stays possible. A player with neither may buy, grow
    // or challenge. For a king there is the tribute button alone.
    if (won) {
        buy = goButton("gift", "0元领取", order);
    } else if (auto gift = king.empty() ? giftOrderToday(visitor, *product) : ""; !gift.empty()) {
        buy = goButton("check", "已经领到，看看订单", shopPage("order_pay_confirm.aspx", {{"order_no", gift}}));
        ways = plainButton("cart", "再买一件", order);
    } else if (king.empty()) {
        ways += plainButton("tree", "我就喜欢它：种出来，免费领", message({{"user-tree", "1"}, {"free", card}}));
        ways +=
            plainButton("trophy", "我要挑战：赢一局，0元带走", message({{"user-challenge", "1"}, {"challenge", card}}));
    }
    Html delivery;
    // A tribute isn't sent to the player's home, so the promises about delivery are left out.
    if (king.empty())
        delivery = fill(
            "<h2>这样送到家</h2><div class=\"card list\"><div>{truck}48 "
            "小时内发出，全国包邮</div><div>{shield}七天内不喜欢，随时退</div></div>",
            {{"truck", picture("delivery-truck", 32)}, {"shield", picture("shield", 32)}});
    return document(
        product->name,
        fill("<div "
             "style=\"background:{sky};border-radius:17px;padding:20px;display:flex;justify-content:center\">{picture}<"
             "/div>"
             "<h1 style=\"margin-top:16px\">{name}</h1><p class=note style=\"font-size:14.7px\">{note}</p>"
             "<div class=row style=\"margin:8px 0 16px\"><span class=big>{price}</span><span class=grow></span>"
             "<span class=tag>{tag}</span></div><div class=stack>{buy}{ways}</div>{delivery}",
             {{"sky", pastel(product->id)},
              {"picture", picture(product->picture, 140)},
              {"name", product->name},
              {"note", product->subname},
              {"price", price(won ? 0 : product->price)},
              {"tag", won            ? "你赢来的"
                      : king.empty() ? "现货"
                                     : "献给国王"},
              {"buy", buy},
              {"ways", ways},
              {"delivery", delivery}}));
}

}  // namespace

std::span<const PageRow> goodsPages() {
    // Both detail addresses lead to the same handler. The rows are static because the span handed
    // out still points at them after the return.
    static constexpr PageRow rows[] = {
        {"index.aspx", index},
        {"index_discover.aspx", discover},
        {"pro_list.aspx", productList},
        {"pro_detail_p.aspx", productDetail},
        {"pro_detail_t.aspx", productDetail},
    };
    return rows;
}

}  // namespace server
