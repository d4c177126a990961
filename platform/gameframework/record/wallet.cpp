/*
 * Carries out gem trades through `Gems::Trade` and reduces each answer to a yes or no with a
 * reason. The `GameSpec` overload and `buyOn` both end in the first `buy`, where the flag
 * `trading` refuses a second trade until the first is answered.
 */
#include "platform/gameframework/record/wallet.h"

#include "engine/core/concat.h"
#include "platform/account/books.h"
#include "platform/account/notices.h"
#include "platform/front/loading.h"

namespace Tovani::Game {

using engine::Decimal;

namespace {

bool trading = false;

}  // namespace

void buy(const Gems& trade, std::function<void(bool, std::string_view)> done) {
    if (trading) return done(false, beingLookedUp);
    trading = true;
    Gems::Trade(trade, [done](const Gems* answer) {
        // Cleared before `done`, so that `done` may start the next trade itself. No answer counts
        // as unpaid, with an empty reason.
        trading = false;
        done(answer && answer->error == 0, answer ? std::string_view(answer->reason) : std::string_view());
    });
}

void buy(const GameSpec& game, std::string name, Decimal amount, GemExchangeType type,
         std::function<void(bool, std::string_view)> done) {
    // Some games book a price as a negative amount: 5 gems are sent as -5 there.
    Gems trade(std::string(game.dappid), game.shop.negativeAmounts ? -amount : amount, type);
    trade.name = std::move(name);
    buy(trade, std::move(done));
}

void buyOn(look::Panel& panel, const Gems& trade, std::function<void()> use) {
    // Without the sign, since this is what `giveBack` returns: a trade of -5 gives back 5.
    const Decimal price = trade.amount < 0 ? -trade.amount : trade.amount;
    Loading::Show();
    buy(trade, [panel = engine::Ref(panel), price, use = std::move(use)](bool paid, std::string_view reason) {
        Loading::Hide();
        // Paid but with the panel gone counts as not bought: the gems go back, the player reads of
        // a failure, and `use` isn't run.
        const bool had = paid && panel && !panel->isClosing();
        if (paid && !had) Books::gems.giveBack(price);
        tellBought(had, reason);
        if (had) use();
    });
}

void tellBought(bool paid, std::string_view reason, std::string_view what) {
    // Only this one reason is shown in its own words; any other is replaced by the plain outcome.
    toast(reason == beingLookedUp ? std::string(reason) : engine::concat(what, paid ? "成功！" : "失败！"));
}

}  // namespace Tovani::Game
