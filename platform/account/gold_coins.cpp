/*
 * Sends a gold trade through the gold books and turns their verdict into the record that the
 * caller gets.
 */
#include "platform/account/gold_coins.h"

#include "platform/account/books.h"

namespace Tovani {

// Indexed by GoldExchangeType, so the order here must stay that of the enum.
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
    const ServerCall call{.endpoint = Constant::GoldTrading, .signs = {{"activationCode"}, {"mobile"}}, .timeout = 10};
    Books::gold.trade({.amount = number}, call, engine::toTree(trade), "number",
                      [trade, callback](const Answer& answer, Traded how) {
                          std::optional<GoldCoins> done = answer.as<GoldCoins>();
                          // A booked trade is answered with a copy of the request, whose `error`
                          // is still 0, so the caller reads it as done.
                          if (how == Traded::booked) done.emplace(trade);
                          if (how == Traded::doubtful) done.emplace().refuse(beingLookedUp);
                          // The account's gold is changed here only on the server's own
                          // acceptance; booked and doubtful trades leave it alone at this point.
                          if (how == Traded::told && done && done->error == 0) BaseUser::UpdateGoldCoins(trade.number);
                          callback(done ? &*done : nullptr);
                      });
}

}  // namespace Tovani
