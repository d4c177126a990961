/*
 * Moves what a game holds for the player in one currency to the player's platform balance.
 * transfer picks the currency's row, sends the game's whole balance, and on success credits it and
 * empties the game's. If the answer is no clear success, a registration shows whether the servers
 * moved it all the same. One transfer runs at a time, across games and currencies.
 */
#include "platform/gameframework/record/transfer.h"

#include "engine/data/lower_case.h"
#include "engine/data/trimmed.h"
#include "engine/input/input.h"
#include "platform/account/notices.h"
#include "platform/account/red_packets.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game {

using engine::Decimal;

namespace {

struct CurrencyRules {
    Decimal GameUser::* balance;
    void (*credit)(Decimal amount);
    Signature signs;
    Endpoint games, platform;
    std::string_view nothing;
};

// In the order of `Currency`.
const CurrencyRules currencies[] = {
    {&GameUser::bal_cash_voucher,
     [](Decimal amount) { BaseUser::UpdateCashVoucher(amount); },
     {{"ucode"}, {"dappid"}, {"bal_cash_voucher", {}, 4}, {"gain_cash_voucher", {}, 4}},
     Constant::CashVoucherLimitless,
     Constant::CashVoucher,
     " 您当前没有红包，请先挑战赚取一定的红包再提取 ！"},
    {&GameUser::bal_dot,
     BaseUser::UpdateDots,
     {{"ucode"}, {"dappid"}, {"bal_dot", {}, 4}, {"gain_dot", {}, 4}},
     Constant::DotTokenLimitless,
     Constant::DotToken,
     " 您当前没有【超级积分】请先挑战赚取再提取 ！"},
    {&GameUser::bal_water,
     BaseUser::SetWater,
     {{"ucode"}, {"dappid"}, {"bal_water", {}, 2}, {"gain_water", {}, 2}},
     Constant::WaterLimitless,
     Constant::Water,
     " 您当前没有水滴，请先挑战赚取一定的水滴再提取 ！"},
};

bool transferring = false;

/// Water's servers say so; of the others any success will do, unless a page comes from elsewhere.
bool isDone(const Answer& answer, Currency currency) {
    if (answer.accepted()) return true;
    // Only this word will do here, in upper or lower case; other text sends transfer on to the
    // registration.
    if (currency == Currency::water) return engine::lowerCase(answer.text()) == "ok";
    return answer.arrived() && !answer.refused() && !engine::trimmed(answer.text()).starts_with('<');
}

}  // namespace

void transfer(const GameSpec& game, Currency currency, std::function<void(bool)> done) {
    const CurrencyRules& rules = currencies[static_cast<int>(currency)];
    GameRecord& record = GameRecord::of(game);
    GameUser& user = record.user();
    // Read before the request: the credit must equal what was sent, even if the record changes
    // meanwhile.
    const Decimal amount = user.*rules.balance;
    if (amount <= 0 && currency == Currency::dot && game.form == Form::level)
        toast(" 您当前没有【超级积分】，请先挑战赚取再提取 ！");
    else if (amount <= 0) toast(rules.nothing);
    // With an amount to move but a transfer under way, done gets false and no toast is shown.
    if (amount <= 0 || transferring) return done(false);

    transferring = true;
    user.takeAccount();
    const Endpoint& endpoint = game.form == Form::score ? rules.games : rules.platform;
    const auto moved = [&record, &rules, currency, done] {
        // Cleared first, so that done may start the next transfer.
        transferring = false;
        record.user().*rules.balance = 0;
        record.save();
        BaseUser::Refresh([](const BaseUser*) {});                             // the servers' sum counts
        if (currency == Currency::cashVoucher) DailyReward::GetDailyReward();  // the servers have counted these
        toast(" 转账成功 ！");
        engine::Input::restTapped(0.6);  // the second of two quick taps would find nothing
        done(true);
    };
    ask({.endpoint = endpoint, .signs = rules.signs, .once = true}, asSent(user),
        [=, &record, &rules](const Answer& answer) {
            if (isDone(answer, currency)) {
                // Credited on a direct success only; the Refresh in `moved` then asks for the
                // servers' sum.
                rules.credit(amount);
                return moved();
            }
            // The servers' record of the game tells whether they have moved it all the same.
            record.Register(
                [=, &rules, refused = answer.refused(), reason = answer.json()["reason"].text()](const GameUser* now) {
                    // With 3 sent and the registration now showing 0, they were moved. A balance
                    // left, a refusal or no accepted registration counts as a failure, and nothing
                    // is emptied here.
                    if (!refused && now && now->*rules.balance <= 0) return moved();
                    transferring = false;
                    toast(reason.empty() ? "网络出了点小状况：）" : reason);
                    done(false);
                });
        });
}

}  // namespace Tovani::Game
