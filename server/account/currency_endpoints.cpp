/*
 * Carries out trades in gems and gold, each ending in credit and answering with the new balance.
 * gems works out the size and direction of the trade from several body fields, then checks the
 * balance, and updates the glove fields before it moves the gems.
 */
#include "server/account/accounts.h"
#include "server/account/props.h"
#include "server/core/endpoints.h"

namespace server {
namespace {

constexpr int dearestGlove = 2560;

Json gems(Call& call) {
    auto amount = call.body["amount"].toDecimal();
    // The sign is dropped, since gain alone decides the direction below.
    if (amount < 0) amount = -amount;
    // Stars exchanged for gems travel as if they were spent.
    bool starExchange =
        lowerCase(call.body["dappid"].text()) == "zazizidarezoza" && call.body["ex_type"].text() == "exchange";
    // So do things from the sea.
    bool propsSale = call.body["dappid"].text() == "base" && call.body["ex_type"].text() == "gemTrading";
    // For a sale the worth of the things replaces the amount sent, and sellProps has already taken
    // them from the inventory.
    if (propsSale) amount = sellProps(call.store(), call.ucode, call.body["id"].toInt());
    if (propsSale && amount <= 0) return call.refuse("仓库里没有这个宝贝！");
    bool gain = call.body["data"].text() == "in" || starExchange || propsSale;

    auto account = readAccount(call.store(), call.ucode);
    auto held = account["gem"].toDecimal();
    if (!gain && held < amount) return call.refuse("幸运宝石不足！").set("balance", held);

    if (call.body["dappid"].text() == "glove" && amount > 0) {
        // Each glove raises the price by half, up to the limit: 10, 15, 22.5.
        auto price = std::min(Decimal(dearestGlove), account["glove_pri"].toDecimal() * Decimal(1.5));
        account.set("gloves", account["gloves"].toDecimal() + 1).set("glove", account["glove"].toInt() + 1);
        account.set("glove_pri", price);
        // Must come before credit, which reads the record anew; writing this copy later would undo
        // the payment.
        writeAccount(call.store(), account);
    }
    return call.answer().set("balance", credit(call.store(), call.ucode, "gem", gain ? amount : -amount));
}

Json goldTrading(Call& call) {
    auto balance = credit(call.store(), call.ucode, "gold", call.body["number"].toDecimal());
    return call.answer().set("balance", balance);
}

}  // namespace

std::span<const Endpoint> currencyEndpoints() {
    static const Endpoint endpoints[] = {
        {platformApi, "Gems", "POST", {{"ucode"}, {"mobile"}, {"amount", {}, 2}}, Token::required, gems},
        {oldPages, "Take/GoldTrading.aspx", "POST", {{"activationCode"}, {"mobile"}}, Token::required, goldTrading},
    };
    return endpoints;
}

}  // namespace server
