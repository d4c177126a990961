/*
 * Sends trades of gems, gold coins and super points to the server and passes accepted results on
 * to the account. Each call fills a request, gives it to `exchange` with its endpoint and signs,
 * and hands the answer to the caller. For gems and gold, `BaseUser` is updated before the caller's
 * callback runs; the bonus calls leave any booking to the caller.
 */
#include "platform/account/currencies.h"

#include "platform/account/base_user.h"

namespace Tovani {
namespace {

constexpr float quick = 10;

// Indexed by the value of `GemExchangeType`, so both must keep the same order: `revive` is 4 and
// gives "revive".
constexpr const char* gemExchanges[] = {"fishing", "take",    "buyProps", "gameRevive", "revive",    "gemTrading",
                                        "buyGold", "upgrade", "exchange", "gift",       "shopOrder", "buyHint"};
constexpr const char* goldExchanges[] = {"none", "reward", "fishing", "take", "buyGoldCoins", "spin", "storage"};

}  // namespace

Gems::Gems() : balance(BaseUser::GetLuckyGems()) {}

Gems::Gems(std::string dappid, engine::Decimal amount, GemExchangeType type) : Gems() {
    this->dappid = std::move(dappid);
    this->amount = amount;
    ex_type = gemExchanges[static_cast<int>(type)];
}

void Gems::Trade(const Gems& trade, Callback<Gems> callback) {
    exchange<Gems>({.endpoint = Constant::Gems, .signs = {{"ucode"}, {"mobile"}, {"amount", {}, 2}}, .timeout = quick},
                   trade, [callback](const Gems* answer) {
                       // Takes the balance from the answer, so the server's figure replaces the
                       // one held.
                       if (answer && answer->error == 0) BaseUser::UpdateGems(answer->balance, true);
                       callback(answer);
                   });
}

void GoldCoins::Trading(std::string dappId, engine::Decimal number, GoldExchangeType type, int action,
                        Callback<GoldCoins> callback) {
    GoldCoins trade;
    trade.dappId = std::move(dappId);
    trade.activationCode = BaseUser::GetActivation();
    trade.number = number;
    trade.action = action;
    trade.exchangeType = goldExchanges[static_cast<int>(type)];
    trade.inOut = "out";
    exchange<GoldCoins>(
        {.endpoint = Constant::GoldTrading, .signs = {{"activationCode"}, {"mobile"}}, .timeout = quick}, trade,
        [number, callback](const GoldCoins* answer) {
            // Adds the number that was asked for; the answer's own `number` isn't read.
            if (answer && answer->error == 0) BaseUser::UpdateGoldCoins(number);
            callback(answer);
        });
}

void TovaniToken::GetTovaniBonus(Callback<TovaniToken> callback) {
    exchange<TovaniToken>({.endpoint = Constant::GetDot, .signs = {{"ucode"}, {"mobile"}}}, TovaniToken(),
                          std::move(callback));
}

void TovaniToken::TakeTovaniBonus(const TovaniToken& token, Callback<TovaniToken> callback) {
    // With nothing to gain no request is sent, and the callback gets null at once.
    if (token.gain_dot <= 0) return callback(nullptr);
    exchange<TovaniToken>({.endpoint = Constant::TakeDot, .signs = {{"ucode"}, {"dappid"}}}, token,
                          std::move(callback));
}

}  // namespace Tovani
