#include "platform/account/gold_coins.h"

#include "engine/core/concat.h"
#include "platform/account/balance_change.h"

namespace Tovani {

static constexpr const char* goldExchanges[] = {"none", "reward", "fishing", "take", "buyGoldCoins", "spin", "storage"};

void GoldCoins::Trading(std::string dappId, engine::Decimal number, GoldExchangeType type, int action,
                        Callback<GoldCoins> callback) {
    GoldCoins trade;
    trade.dappId = std::move(dappId);
    trade.activationCode = BaseUser::GetActivation();
    trade.number = number;
    trade.action = action;
    trade.exchangeType = goldExchanges[static_cast<int>(type)];
    trade.inOut = "out";
    const std::string what = engine::concat(trade.dappId, ' ', trade.exchangeType);
    const auto booked = [trade, callback](const Answer& answer, bool bookedUnheard) {
        std::optional<GoldCoins> done = answer.as<GoldCoins>();
        if (bookedUnheard) done.emplace(trade);  // the account that told has the gold already
        else if (done && done->error == 0) BaseUser::UpdateGoldCoins(trade.number);
        callback(done ? &*done : nullptr);
    };
    book({what, &BaseUser::gold, trade.number},
         {.endpoint = Constant::GoldTrading, .signs = {{"activationCode"}, {"mobile"}}, .timeout = 10},
         engine::toTree(trade), booked);
}

}  // namespace Tovani
