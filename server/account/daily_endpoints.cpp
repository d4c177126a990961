/*
 * Pays out the daily token, the money packets and the gifts for an invitation code. The token and
 * the packets are remembered in the store under the player and the gift's name, with the day they
 * belong to, and a later request is compared with that entry. An invitation is guarded by the
 * account's parent field instead. Balances change through credit, so answers read the account
 * after it.
 */
#include "server/account/accounts.h"
#include "server/core/endpoints.h"
#include "server/farm/kings.h"

namespace server {
namespace {

const Decimal dailyToken = Decimal(0.6);

// An entry from an earlier day doesn't count, so nothing has to be cleared at midnight.
bool taken(Call& call, std::string_view gift) {
    auto day = call.store().read(call.ucode, gift);
    return !day.isNull() && day.toInt() == call.clock().day();
}

void markTaken(Call& call, std::string_view gift) { call.store().write(call.ucode, gift, call.clock().day()); }

// Reads the balance itself, so takeDot must credit the token before it calls this.
Json token(Call& call, const Decimal& waiting) {
    return call.answer()
        .set("gain_dot", waiting)
        .set("balance", readAccount(call.store(), call.ucode)["dot"])
        .set("createTime", call.clock().text());
}

Json getDot(Call& call) { return token(call, taken(call, "daily token") ? 0 : dailyToken); }

Json takeDot(Call& call) {
    if (!taken(call, "daily token")) {
        credit(call.store(), call.ucode, "dot", dailyToken);
        markTaken(call, "daily token");
    }
    return token(call, 0);
}

// Money in cents, paid once for each day. Asking again gives the same packet without paying it twice,
// so an answer that got lost on the way costs the player nothing.
Json redPacket(Call& call, std::string_view name, int day, int fewest, int most) {
    auto packet = call.store().read(call.ucode, name);
    // The salary passes today's number and gets a new packet each day; the welcome packet passes 0
    // each time, so its first packet is given back for good.
    if (!packet.isNull() && packet["day"].toInt() == day) return packet;
    // A draw from 50 to 100 cents gives 0.5 to 1. The salary passes equal limits, which fix the
    // amount.
    auto amount = Decimal(call.services.draw(fewest, most)) / 100;
    credit(call.store(), call.ucode, "cash_voucher", amount);
    packet = Json().set("day", day).set("amount", amount).set("time", call.clock().text());
    call.store().write(call.ucode, name, packet);
    return packet;
}

// In cents, by the account's class; the class that the request names isn't trusted.
int salaryOf(Call& call) {
    constexpr std::pair<int, int> classes[] = {{32768, 500}, {8192, 300}, {2048, 200}, {8, 50}};
    if (reigns(call)) return 100'000;
    auto gems = readAccount(call.store(), call.ucode)["gem"].toDecimal();
    // The classes must stay sorted from the highest down, as the first one reached wins: 3000 gems
    // miss 32768 and 8192, reach 2048 and give 20,000 cents, which is 200. Below 8 gems it is 500
    // cents.
    for (auto [from, salary] : classes)
        if (gems >= from) return salary * 100;
    return 500;
}

Json welcome(Call& call) {
    constexpr int salary = 2;
    bool daily = call.body["action"].toInt() == salary;
    auto answer = call.answer();
    auto packet = daily ? redPacket(call, "salary", call.clock().day(), salaryOf(call), salaryOf(call))
                        : redPacket(call, "welcome packet", 0, 50, 100);
    auto& paid = packet["amount"];
    // The amount is filled for the salary only; a welcome packet shows up in daily_reward.
    answer.set("amount", daily ? paid : 0).set("daily_reward", paid);
    answer.set("cash_voucher", readAccount(call.store(), call.ucode)["cash_voucher"]);
    answer.set("message", daily ? "今天的红包到账啦！" : "欢迎来到果园，见面礼请收好！");
    answer.set("slogan", "边玩边种树，果子带回家");
    answer.set("create_time", packet["time"]);
    return answer;
}

const Json& invitationGifts() {
    // Built once and shared by invite, reward and promoCode, so the gifts announced are the ones
    // paid.
    static const Json gifts = [] {
        Json gifts;
        gifts.set("gif_gem", 10).set("gif_gold", 0).set("gif_dot", 1).set("gif_cash", 0);
        gifts.set("gif_cash_voucher", 5).set("gif_water", 20).set("gif_energy", Decimal(0.05)).set("gif_npk", 1);
        return gifts;
    }();
    return gifts;
}

Json invite(Call& call) {
    auto answer = call.answer();
    for (auto& [name, value] : invitationGifts().members()) answer.set(name, value);
    for (auto name : {"gem", "gold", "dot", "cash", "cash_voucher", "water", "energy", "npk"}) answer.set(name, "");
    return answer.set("update_time", call.clock().text());
}

void reward(Call& call, const std::string& ucode) {
    // The gift's name is the balance's name with a prefix: "gem" finds gif_gem and pays 10.
    for (auto balance : {"gem", "dot", "cash_voucher", "water", "npk"})
        credit(call.store(), ucode, balance, invitationGifts()[std::string("gif_") + balance].toDecimal());
}

Json promoCode(Call& call) {
    auto account = readAccount(call.store(), call.ucode);
    auto code = call.body["promo"].text();
    if (account.isNull()) return call.refuse("请先登录！");
    // A parent is set once and never replaced, so an account gets the gifts for binding a code
    // only once.
    if (!account["parent"].text().empty()) return call.refuse("您已经绑定了邀请码！");
    if (account["promo"].text() == code) return call.refuse("不能绑定自己的邀请码！");
    for (auto& [friendCode, other] : call.store().all("account")) {
        if (code.empty() || other["promo"].text() != code) continue;
        // Has to be written before the rewards: credit reads the record anew, and writing this
        // copy later would wipe out the gifts.
        writeAccount(call.store(), account.set("parent", code));
        reward(call, call.ucode);
        reward(call, friendCode);
        // Only the friend who invited gains hp: 0.5 becomes 0.55, which raises his vitality.
        credit(call.store(), friendCode, "hp", invitationGifts()["gif_energy"].toDecimal());
        // Leaves at the first match, so the loop doesn't go on over accounts that the rewards have
        // changed.
        return call.answer();
    }
    return call.refuse("邀请码不存在！");
}

}  // namespace

std::span<const Endpoint> dailyEndpoints() {
    static const Endpoint endpoints[] = {
        {platformApi, "GetDot", "POST", {{"ucode"}, {"mobile"}}, Token::required, getDot},
        {platformApi, "TakeDot", "POST", {{"ucode"}, {"dappid"}}, Token::required, takeDot},
        {platformApi, "Welcome", "POST", {{"ucode"}, {"mobile"}}, Token::required, welcome},
        {platformApi, "Invite", "GET", {}, Token::required, invite},
        {platformApi, "PromoCode", "POST", {{"ucode"}, {"dappid"}}, Token::none, promoCode},
    };
    return endpoints;
}

}  // namespace server
