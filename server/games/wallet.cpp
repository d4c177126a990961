/*
 * Empties one balance of a game's stored record into the player's account. Every currency has a
 * row under two base addresses, and all six rows end in one shared routine that differs only by
 * the currency's name. The signature lists name the posted balances and gains, but the amount
 * moved is read from the store.
 */
#include "platform/catalogue/catalogue.h"
#include "server/account/accounts.h"
#include "server/core/endpoints.h"
#include "server/games/game_records.h"

namespace server {
namespace {

// Moves what the server holds for the game, whatever the posted record claims, to the account.
Json transfer(Call& call, std::string_view currency) {
    auto game = Tovani::Game::findByDappid(call.body["dappid"].text());
    const bool scores = game && game->form == Tovani::Game::Form::score;
    // Score games must be posted under gamesApi and other games elsewhere, so a known dappid is
    // still refused under the wrong base address.
    if (!game || scores != call.request.path.starts_with(gamesApi)) return call.refuse("数据错误！");
    auto balance = "bal_" + std::string(currency);
    auto kept = readGame(call.store(), call.ucode, *game);
    auto amount = kept[balance].toDecimal();
    if (amount <= 0) return call.refuse("没有可以转出的余额！").set(balance, 0);
    // Credit and zeroing belong together: LocalServer::answer runs both inside one transaction, so
    // an exception between them commits neither.
    credit(call.store(), call.ucode, currency, amount);
    writeGame(call.store(), call.ucode, *game, kept.set(balance, 0));
    return "ok";
}

Json cashVoucher(Call& call) { return transfer(call, "cash_voucher"); }
Json dot(Call& call) { return transfer(call, "dot"); }
Json water(Call& call) { return transfer(call, "water"); }

}  // namespace

std::span<const Endpoint> walletEndpoints() {
    using Tovani::Game::Signature;
    static const Signature voucherSigns = {
        {"ucode"}, {"dappid"}, {"bal_cash_voucher", {}, 4}, {"gain_cash_voucher", {}, 4}};
    static const Signature dotSigns = {{"ucode"}, {"dappid"}, {"bal_dot", {}, 4}, {"gain_dot", {}, 4}};
    static const Signature waterSigns = {{"ucode"}, {"dappid"}, {"bal_water", {}, 2}, {"gain_water", {}, 2}};
    // Static, because the returned span only points at these rows.
    static const Endpoint endpoints[] = {
        {gamesApi, "CashVoucher", "POST", voucherSigns, Token::required, cashVoucher},
        {platformApi, "CashVoucher", "POST", voucherSigns, Token::required, cashVoucher},
        {gamesApi, "DotToken", "POST", dotSigns, Token::required, dot},
        {platformApi, "DotToken", "POST", dotSigns, Token::required, dot},
        {gamesApi, "water", "POST", waterSigns, Token::required, water},
        {platformApi, "water", "POST", waterSigns, Token::required, water},
    };
    return endpoints;
}

}  // namespace server
