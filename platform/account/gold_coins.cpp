#include "platform/account/gold_coins.h"

#include "platform/account/base_user.h"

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
    exchange<GoldCoins>({.endpoint = Constant::GoldTrading, .signs = {{"activationCode"}, {"mobile"}}, .timeout = 10},
                        trade, [number, callback](const GoldCoins* answer) {
                            if (answer && answer->error == 0) BaseUser::UpdateGoldCoins(number);
                            callback(answer);
                        });
}

}  // namespace Tovani
