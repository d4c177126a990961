/*
 * Books gem trades through `Books::gems` and turns each outcome into a `Gems` answer for the
 * caller. `Trade` works out the signed amount, hands it over with the server call, and then treats
 * a booked, a doubtful and a told trade differently.
 */
#include "platform/account/gems.h"

#include "engine/input/input.h"
#include "platform/account/books.h"

namespace Tovani {

// The position is the enum's value, so the order must match.
static constexpr const char* gemExchanges[] = {"fishing",  "take",       "buyProps",  "gameRevive",
                                               "revive",   "gemTrading", "buyGold",   "upgrade",
                                               "exchange", "gift",       "shopOrder", "buyHint"};

Gems::Gems(std::string dappid, engine::Decimal amount, GemExchangeType type)
    : amount(amount), balance(BaseUser::GetLuckyGems()) {
    this->dappid = std::move(dappid);
    ex_type = gemExchanges[static_cast<int>(type)];
}

void Gems::Trade(const Gems& trade, Callback<Gems> callback) {
    const ServerCall call{
        .endpoint = Constant::Gems, .signs = {{"ucode"}, {"mobile"}, {"amount", {}, 2}}, .timeout = 10};
    // What the trade earns is booked if it isn't 0. Otherwise "in" books the amount as given, and
    // any other trade books it as a cost: 5 and -5 both become -5.
    Tovani::Trade booked{.amount = trade.earns, .served = trade.served};
    if (trade.data == "in") booked = {.amount = trade.amount, .served = "found", .comesAgain = false};
    else if (trade.earns == 0) booked.amount = trade.amount < 0 ? trade.amount : -trade.amount;
    if (booked.amount < 0) engine::Input::restTapped(0.6);  // a second tap may come later than the answer
    Books::gems.trade(booked, call, engine::toTree(trade), "amount",
                      [trade, callback](const Answer& answer, Traded how) {
                          std::optional<Gems> done = answer.as<Gems>();
                          // The answer is replaced by a copy of the trade with the balance now
                          // held, so its `error` is the trade's own.
                          if (how == Traded::booked) done.emplace(trade).balance = BaseUser::GetLuckyGems();
                          if (how == Traded::doubtful) done.emplace().refuse(beingLookedUp);
                          // A server balance of 40 with -5 ahead is stored as 35.
                          if (how == Traded::told && done && done->error == 0)
                              BaseUser::UpdateGems(done->balance + Books::gems.ahead(), true);
                          // Points to a local value, so the caller must copy what it wants to
                          // keep.
                          callback(done ? &*done : nullptr);
                          if (how == Traded::told && done && done->error != 0)
                              BaseUser::Refresh([](const BaseUser*) {});  // there may be fewer than we know of
                      });
}

}  // namespace Tovani
