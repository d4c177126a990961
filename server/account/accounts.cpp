/*
 * Keeps each account as one whole JSON record under its ucode, with a second entry that leads from
 * the mobile number to the ucode. createAccount fills a blank record with drawn codes and start
 * gifts, then writes both entries. credit reads and writes the whole record to change one balance,
 * so a caller must not write back an older copy afterwards, or the change is lost.
 */
#include "server/account/accounts.h"

namespace server {
namespace {

constexpr std::string_view accountName = "account";
constexpr std::string_view mobileName = "mobile";
constexpr std::string_view countName = "account count";

Json blankAccount() {
    Json account;
    for (auto name : {"avatar", "pwd"}) account.set(name, nullptr);
    account.set("sex", 0).set("age", "2000-01-01T00:00:00");
    for (auto name : {"nick_name", "promo", "parent"}) account.set(name, nullptr);
    for (auto name : {"armour", "vip", "vip_expire", "pay", "gem", "gold", "dot", "cash", "cash_voucher", "water",
                      "pre_gem", "pre_gold", "pre_dot", "pre_cash", "pre_cash_voucher", "pre_water"})
        account.set(name, 0);
    account.set("data", nullptr);
    for (auto name : {"day", "day_water", "max_water", "play", "glove_pri", "glove", "gloves", "npk", "npk_big"})
        account.set(name, 0);
    account.set("ver", "1.0.0").set("token", nullptr).set("error", 0);
    for (auto name : {"reason", "sign"}) account.set(name, nullptr);
    account.set("uid", 0);
    for (auto name : {"ucode", "mobile", "acode"}) account.set(name, nullptr);
    account.set("dappid", "baseuser").set("lv", 1).set("lv_exp", 100).set("exp", 0);
    for (auto name : {"iq", "eq", "atk", "def", "str", "hp", "luk", "hi", "chr", "spd", "inf", "agi", "mp", "pa", "ler",
                      "wil", "inte"})
        account.set(name, 10);
    account.set("hp_expire", 0).set("update_time", nullptr);
    return account;
}

}  // namespace

Json readAccount(Store& store, const std::string& ucode) { return store.read(ucode, accountName); }

void writeAccount(Store& store, const Json& account) { store.write(account["ucode"].text(), accountName, account); }

Json createAccount(Services& services, const std::string& mobile, const std::string& nickname) {
    // The count is kept under an empty owner, as it belongs to no single account. A count of 1
    // gives the uid 10001.
    auto count = services.store.read({}, countName).toInt() + 1;
    services.store.write({}, countName, count);

    auto account = blankAccount();
    // The draws start anew with the server.
    std::string ucode;
    // A repeated draw could hit a ucode that is already in use, so it draws until no record is
    // found.
    do {
        ucode = "U" + services.drawText(15, "0123456789abcdefghijkmnpqrstuvwxyz");
    } while (!readAccount(services.store, ucode).isNull());
    account.set("ucode", ucode);
    account.set("acode", services.drawText(32));
    account.set("uid", 10000 + count);
    // The number differs for each account, so two promo codes differ even when their letters are
    // the same.
    account.set("promo", services.drawText(2, "ABCDEFGHJKLMNPQRSTUVWXYZ") + std::to_string(10000 + count));
    account.set("mobile", mobile).set("nick_name", nickname);
    account.set("avatar", "avatar/" + std::to_string(services.draw(1, 12)) + ".png");
    account.set("gem", 100).set("water", 200).set("gloves", 1).set("glove_pri", 10);
    // For players who aren't VIPs, vitality returns hp, so a new player starts with a factor of
    // 0.5.
    account.set("hp", Decimal(0.5)).set("luk", 1);
    account.set("update_time", services.clock.text());
    writeAccount(services.store, account);
    services.store.write(mobile, mobileName, account["ucode"]);
    return account;
}

// Gives empty text for a number that isn't registered; callers test for that.
std::string findAccountByMobile(Store& store, const std::string& mobile) {
    return store.read(mobile, mobileName).text();
}

Decimal credit(Store& store, const std::string& ucode, std::string_view balance, const Decimal& amount) {
    auto account = readAccount(store, ucode);
    auto before = account[balance].toDecimal();
    // With 30 held, an amount of -50 leaves 0 and the missing 20 is dropped, so callers must check
    // first whether the player can pay.
    auto after = std::max(before + amount, Decimal(0));
    // Only balances with a pre_ field in the blank record keep their last value: gem has one, hp
    // and npk don't.
    if (auto previous = "pre_" + std::string(balance); account.has(previous)) account.set(previous, before);
    account.set(balance, after);
    writeAccount(store, account);
    return after;
}

Decimal vitality(const Json& account) { return account["vip"].toInt() >= 1 ? 1 : account["hp"].toDecimal(); }

}  // namespace server
