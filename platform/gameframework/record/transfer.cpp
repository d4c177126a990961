#include "platform/gameframework/record/transfer.h"

#include "engine/data/trimmed.h"
#include "platform/account/balance_change.h"
#include "platform/account/notices.h"
#include "platform/account/red_packets.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game {

using engine::Decimal;

namespace {

struct CurrencyRules {
    Decimal GameUser::* balance;
    Decimal BaseUser::* account;
    void (*credit)(Decimal amount);
    Signature signs;
    Endpoint games, platform;
    std::string_view nothing;
};

// In the order of `Currency`.
const CurrencyRules currencies[] = {
    {&GameUser::bal_cash_voucher,
     &BaseUser::cash_voucher,
     [](Decimal amount) { BaseUser::UpdateCashVoucher(amount); },
     {{"ucode"}, {"dappid"}, {"bal_cash_voucher", {}, 4}, {"gain_cash_voucher", {}, 4}},
     Constant::CashVoucherLimitless,
     Constant::CashVoucher,
     " 您当前没有红包，请先挑战赚取一定的红包再提取 ！"},
    {&GameUser::bal_dot,
     &BaseUser::dot,
     BaseUser::UpdateDots,
     {{"ucode"}, {"dappid"}, {"bal_dot", {}, 4}, {"gain_dot", {}, 4}},
     Constant::DotTokenLimitless,
     Constant::DotToken,
     " 您当前没有【超级积分】请先挑战赚取再提取 ！"},
    {&GameUser::bal_water,
     &BaseUser::water,
     BaseUser::SetWater,
     {{"ucode"}, {"dappid"}, {"bal_water", {}, 2}, {"gain_water", {}, 2}},
     Constant::WaterLimitless,
     Constant::Water,
     " 您当前没有水滴，请先挑战赚取一定的水滴再提取 ！"},
};

bool transferring = false;

/// Some servers say "ok", others nothing; a page comes from elsewhere.
bool isDone(const Answer& answer) {
    return answer.arrived() && !answer.refused() && !engine::trimmed(answer.text()).starts_with('<');
}
bool tells(const Answer& answer) { return isDone(answer) || answer.refused(); }

}  // namespace

void transfer(const GameSpec& game, Currency currency, std::function<void(bool)> done) {
    const CurrencyRules& rules = currencies[static_cast<int>(currency)];
    GameRecord& record = GameRecord::of(game);
    GameUser& user = record.user();
    const Decimal amount = user.*rules.balance;
    if (amount <= 0 && currency == Currency::dot && game.form == Form::level)
        toast(" 您当前没有【超级积分】，请先挑战赚取再提取 ！");
    else if (amount <= 0) toast(rules.nothing);
    if (amount <= 0 || transferring) return done(false);

    transferring = true;
    user.takeAccount();
    const Endpoint& endpoint = game.form == Form::score ? rules.games : rules.platform;
    const std::string what = engine::concat(game.dappid, ' ', endpoint.path);
    book({what, rules.account, amount, tells}, {.endpoint = endpoint, .signs = rules.signs}, asSent(user),
         [&record, &rules, currency, amount, done](const Answer& answer, bool bookedUnheard) {
             transferring = false;
             if (!bookedUnheard && !isDone(answer)) {
                 const std::string reason = answer.json()["reason"].text();
                 toast(reason.empty() ? "网络出了点小状况：）" : reason);
                 if (!answer.refused()) return done(false);
                 return record.Register([done](const GameUser*) { done(false); });  // maybe it was moved elsewhere
             }
             record.user().*rules.balance = 0;
             record.save();
             if (!bookedUnheard) {
                 rules.credit(amount);
                 BaseUser::Refresh([](const BaseUser*) {});  // the servers' sum counts
             }
             if (currency == Currency::cashVoucher) DailyReward::GetDailyReward();  // the servers have counted these
             toast(" 转账成功 ！");
             done(true);
         });
}

}  // namespace Tovani::Game
