#include "platform/account/gems.h"

#include "engine/core/concat.h"
#include "engine/input/input.h"
#include "platform/account/balance_change.h"

namespace Tovani {

static constexpr const char* gemExchanges[] = {"fishing",  "take",       "buyProps",  "gameRevive",
                                               "revive",   "gemTrading", "buyGold",   "upgrade",
                                               "exchange", "gift",       "shopOrder", "buyHint"};

Gems::Gems() : balance(BaseUser::GetLuckyGems()) {}

Gems::Gems(std::string dappid, engine::Decimal amount, GemExchangeType type) : Gems() {
    this->dappid = std::move(dappid);
    this->amount = amount;
    ex_type = gemExchanges[static_cast<int>(type)];
}

void Gems::Trade(const Gems& trade, Callback<Gems> callback) {
    const ServerCall call{
        .endpoint = Constant::Gems, .signs = {{"ucode"}, {"mobile"}, {"amount", {}, 2}}, .timeout = 10};
    // Only what was spent is missed; a second try names the same things.
    const bool spends = trade.data == "out" && trade.amount != 0;
    constexpr double settles = 0.6;  // a second tap may come later than the answer
    if (spends) engine::Input::restTapped(settles);
    const std::string what =
        engine::concat(trade.dappid, ' ', trade.ex_type, ' ', trade.name, ' ', trade.amount.toText());
    const auto booked = [trade, callback](const Answer& answer, bool bookedUnheard) {
        std::optional<Gems> done = answer.as<Gems>();
        if (bookedUnheard) done.emplace(trade).balance = BaseUser::GetLuckyGems();
        if (done && done->error == 0) BaseUser::UpdateGems(done->balance, true);
        callback(done ? &*done : nullptr);
        if (done && done->error != 0) BaseUser::Refresh([](const BaseUser*) {});  // there may be fewer than we know of
    };
    if (spends) book({what, &BaseUser::gem, trade.amount}, call, engine::toTree(trade), booked);
    else ask(call, engine::toTree(trade), [booked](const Answer& answer) { booked(answer, false); });
}

}  // namespace Tovani
