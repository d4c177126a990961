/*
 * Keeps coins from being counted twice on their way from a game's record to the account.
 */
#include "games/agile/fn/coins.h"

#include <algorithm>

#include "platform/account/base_user.h"
#include "platform/account/books.h"

namespace Tovani::Game::Agile::FN {

// With 30 coins in the record and 20 in reports still kept, this one carries 10.
void carryCoins(GameOver& report) {
    const int carried = carriedByKept(report.game->dappid, "gold_coins").toInt();
    report.set("gold_coins", std::max(0, report["gold_coins"].toInt() - carried));
}

void handOver(GameUser& user, const GameOver& sent, ToldBy toldBy) {
    // Takes no more than the record still holds.
    const int coins = std::min(sent["gold_coins"].toInt(), user.number("gold_coins"));
    if (coins <= 0) return;
    user.add("gold_coins", -coins);
    if (toldBy == ToldBy::record)
        return BaseUser::Refresh([](const BaseUser*) {});  // this phone may know of them already
    BaseUser::UpdateGoldCoins(coins);
    Books::gold.gained(coins);
}

}  // namespace Tovani::Game::Agile::FN
