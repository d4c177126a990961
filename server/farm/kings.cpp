/*
 * Keeps one reigning king and a list of past ones, both stored under an empty account id as they
 * belong to no single player. No timer ends a reign: currentKing checks the stored one when
 * somebody asks and crowns a neighbour once a player's day is over. Every change of king goes
 * through enthrone, which settles the old reign, puts it in front of the past kings and stores the
 * new one.
 */
#include "server/farm/kings.h"

#include "server/account/accounts.h"
#include "server/account/neighbours.h"
#include "server/core/endpoints.h"
#include "server/shop/products.h"

namespace server {
namespace {

constexpr std::string_view kingName = "king";
constexpr std::string_view pastKingsName = "past kings";
constexpr std::array eras = {"丰年", "春泽", "甘霖", "永禾", "青苗",     "长乐",
                             "嘉果", "太平", "瑞雪", "晴川", "五谷丰登", "开荒"};

// Builds the whole record, so that the other functions find each field they read; callers then
// change what differs. `score` is what a challenger has to beat in claimThrone.
Json crown(Services& services, const Json& account, const Json& score, std::string_view era, engine::DateTime start) {
    Json king;
    for (auto name : {"uid", "ucode"}) king.set(name, account[name]);
    king.set("error", 0).set("reason", nullptr).set("dappid", "KingRankData");
    king.set("no", services.drawText(8, "0123456789")).set("score", score).set("name", account["nick_name"]);
    king.set("start_time", start.ticks()).set("end_time", 0).set("pic", account["avatar"]);
    // `money` is a rate per second, as taxed multiplies it by the seconds of the reign: a full day
    // of 86,400 gives 10.00.
    king.set("total_money", 0).set("money", Decimal(0.00011574)).set("cost", 0).set("tribute", 0);
    king.set("tribute_amount", 0).set("tax", 0).set("pay", 0).set("earn", 0).set("throne_time", start.ticks());
    king.set("prestige", 10).set("finished", false).set("era", era).set("annal", 0).set("action", 0);
    for (auto name : {"notice", "prev_king_ucode", "next_king_ucode"}) king.set(name, nullptr);
    return king.set("active", true).set("total_pay", 0).set("create_time", services.clock.text());
}

// The king with what the reign has brought him until then.
Json taxed(Json king, engine::DateTime end) {
    // Whole seconds count, and a negative span counts as 0, so the tax can't fall below 0. An hour
    // gives 3600 * 0.00011574 = 0.416664, rounded to 0.42.
    auto seconds = (end.ticks() - king["start_time"].toInt64()) / engine::ticksPerSecond;
    auto tax = (king["money"].toDecimal() * std::max<std::int64_t>(seconds, 0)).rounded(2);
    return king.set("tax", tax).set("earn", tax).set("end_time", end.ticks());
}

// Gives the stored list, or makes up one king per era on first use and stores it, so that the
// history stays the same afterwards. It runs from the newest reign to the oldest, which is why
// enthrone and allKings put their king in front.
Json pastKings(Services& services) {
    auto kings = services.store.read({}, pastKingsName);
    if (!kings.isNull()) return kings;
    auto people = neighbours(services);
    auto end = services.clock.now().addDays(-1);
    kings = Json::List();
    for (size_t i = 0; i < eras.size(); i++) {
        // The list is made backwards in time: each reign ends where the one made before it starts,
        // so there are no gaps.
        auto start = end.addHours(-services.draw(20, 60));
        int tributes = services.draw(0, 6);
        // Neighbours take turns, as there may be fewer of them than eras. There has to be at least
        // one, or the remainder would divide by zero.
        auto king = crown(services, people[i % people.size()], services.draw(1, 3), eras[i], start);
        king.set("tribute", tributes * 29).set("tribute_amount", tributes).set("finished", true);
        kings.add(taxed(king, end));
        end = start;
    }
    services.store.write({}, pastKingsName, kings);
    return kings;
}

// The old king is settled and listed before the last line overwrites his record, which is the only
// place that holds his reign.
void enthrone(Services& services, const Json& king) {
    auto before = services.store.read({}, kingName);
    if (!before.isNull()) {
        before = taxed(before, services.clock.now()).set("finished", true).set("active", false);
        // A king without a stored account gets no payout, though his tax still shows in the list.
        if (auto ucode = before["ucode"].text(); !readAccount(services.store, ucode).isNull())
            credit(services.store, ucode, "cash_voucher", before["tax"].toDecimal());
        before.set("next_king_ucode", king["ucode"]);
        auto list = Json::List{before};
        for (auto& past : pastKings(services).items()) list.push_back(past);
        services.store.write({}, pastKingsName, list);
    }
    services.store.write({}, kingName, king);
}

// A player's reign lasts a day; then a neighbour takes the crown, as the king himself can't play for it.
Json currentKing(Services& services) {
    auto king = services.store.read({}, kingName);
    auto people = neighbours(services);
    auto now = services.clock.now();
    bool neighbourReigns =
        std::ranges::any_of(people, [&](auto& one) { return one["ucode"].text() == king["ucode"].text(); });
    bool over = now.ticks() - king["start_time"].toInt64() > engine::ticksPerDay;
    // A neighbour stays king until a player takes the crown, however long that is; only other
    // reigns end after a day.
    if (!king.isNull() && (neighbourReigns || !over)) return king;
    auto& next = people[static_cast<size_t>(services.draw(0, static_cast<int>(people.size()) - 1))];
    // The very first king starts 20 hours back and so has tax to show at once: 72,000 seconds give
    // 8.33.
    auto start = king.isNull() ? now.addHours(-20) : now;
    // A neighbour's score is 0, so any score above that is enough for claimThrone.
    enthrone(services, crown(services, next, 0, eras[static_cast<size_t>(services.draw(0, eras.size() - 1))], start));
    return services.store.read({}, kingName);
}

Json queryKing(Call& call) {
    return call.answer().set("time", call.clock().now().ticks()).set("data", currentKing(call.services));
}

Json kingEra(Call& call) {
    auto king = currentKing(call.services);
    // currentKing has run by now, so a player whose day is over has already lost this right.
    if (king["ucode"].text() != call.body["ucode"].text()) return call.refuse("只有国王才能更改年号！");
    auto era = call.body["era"].text();
    // The size is in bytes: in UTF-8 these Chinese characters take three each, so five fit and six
    // don't.
    if (era.empty() || era.size() > 16) return call.refuse("请输入正确的年号！");
    call.store().write({}, kingName, king.set("era", era));
    return king;
}

Json allKings(Call& call) {
    auto king = currentKing(call.services);
    // This tax is for the answer only; the stored king keeps 0 until enthrone settles him.
    auto list = Json::List{taxed(king, call.clock().now())};
    for (auto& past : pastKings(call.services).items()) list.push_back(past);
    return Json().set("time", call.clock().text()).set("data", list);
}

Json tributes(Call& call) {
    Json lists = Json::List();
    int badge = 0;
    for (int id : {1001, 1005, 1027, 1003, 1006, 1019}) {
        // The result is used without a null check, so each id in the list has to be a known
        // product.
        auto& product = *findProduct(id);
        Json tribute;
        tribute.set("uid", nullptr).set("product_id", id).set("category1_id", product.category);
        tribute.set("pic", "goods/" + std::string(product.picture) + ".png").set("subject", product.name);
        // The amounts follow from the price: at 30 the original price is 36, the gift of gems 3
        // and that of water 60.
        tribute.set("body", product.subname)
            .set("original_price", product.price * 6 / 5)
            .set("cash_price", product.price);
        tribute.set("price", product.price)
            .set("gift_gem", Decimal(product.price) / 10)
            .set("gift_coin", 0)
            .set("gift_dot", 0);
        tribute.set("gift_water", product.price * 2).set("gift_prop", badge++ % 3).set("amount", 1).set("time", 0);
        lists.add(tribute);
    }
    return call.answer().set("time", call.clock().now().ticks()).set("lists", lists);
}

}  // namespace

// Asking can itself change the king, since currentKing replaces one whose day is over.
bool reigns(Call& call) { return currentKing(call.services)["ucode"].text() == call.ucode; }

void claimThrone(Call& call, const Json& score) {
    auto king = currentKing(call.services);
    // An equal score leaves the crown where it is. The king can't succeed himself, which would
    // restart his day.
    if (score.toDecimal() <= king["score"].toDecimal() || king["ucode"].text() == call.ucode) return;
    crownPlayer(call.services, call.store().read(call.ucode, "account"), score);
}

void crownPlayer(Services& services, const Json& account, const Json& score) {
    // Read before enthrone stores the new king; afterwards it would name the player himself.
    auto before = currentKing(services)["ucode"];
    enthrone(services, crown(services, account, score, eras[0], services.clock.now()).set("prev_king_ucode", before));
}

void countTribute(Store& store, const std::string& ucode, const Decimal& worth) {
    // Reads the stored king without currentKing, so counting a tribute never ends a reign.
    auto king = store.read({}, kingName);
    if (king["ucode"].text() != ucode) return;
    king.set("tribute", king["tribute"].toDecimal() + worth).set("tribute_amount", king["tribute_amount"].toInt() + 1);
    store.write({}, kingName, king);
}

std::span<const Endpoint> kingEndpoints() {
    static const Endpoint endpoints[] = {
        {ranksApi, "QueryKing", "GET", {}, Token::none, queryKing},
        {ranksApi, "KingEra", "GET", {{"ucode"}, {"dappid"}, {"era"}}, Token::none, kingEra},
        {ranksApi, "QueryAllKing", "GET", {}, Token::none, allKings},
        {platformApi, "PayTribute", "POST", {}, Token::none, tributes},
    };
    return endpoints;
}

}  // namespace server
