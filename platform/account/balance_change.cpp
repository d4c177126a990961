/*
 * Books changes of a balance so that a lost answer doesn't lead to a second booking. Before
 * sending, the present balance is stored in the settings under the change's name; an answer that
 * tells settles it, and otherwise the refreshed account is compared with the stored balance.
 * Several changes of one balance can be open together, so settling one shifts the starting balance
 * of the others.
 */
#include "platform/account/balance_change.h"

#include <algorithm>
#include <set>

#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "platform/account/account_owned.h"

namespace Tovani {
namespace {

using engine::Decimal, engine::Json;

// Changes sent and not yet answered. The same one may be in it twice, and a change of player
// empties it, by which late answers are recognised.
std::multiset<std::string> underWay;
const AccountOwned sentForThisPlayer([] { underWay.clear(); });

std::string keyOf(const BalanceChange& change) {
    constexpr std::pair<const char*, Decimal BaseUser::*> names[] = {{"gem", &BaseUser::gem},
                                                                     {"gold", &BaseUser::gold},
                                                                     {"water", &BaseUser::water},
                                                                     {"dot", &BaseUser::dot},
                                                                     {"cash_voucher", &BaseUser::cash_voucher}};
    // The change has to use one of the five balances above, as the name found is used without a
    // check.
    const auto name = std::ranges::find(names, change.balance, [](const auto& pair) { return pair.second; });
    return engine::concat("Unheard ", name->first);
}

/// The balance before each change of which no answer has told, by the change. The settings hold it, as the app may be
/// killed meanwhile.
Json unheard(const BalanceChange& change) {
    return Json::parse(engine::settings().getText(keyOf(change))).value_or(Json::Object());
}

void keep(const BalanceChange& change, const Json& all) {
    if (all.size() > 0) engine::settings().setText(keyOf(change), all.toText());
    else engine::settings().remove(keyOf(change));
    engine::settings().save();
}

/// How it went is known: the others are measured from after it.
void settle(const BalanceChange& change, const Decimal& moved) {
    Json others = Json::Object();
    // If two changes both started from 100 and this one moved the balance by 5, the other now
    // counts from 105. Its own 3 then shows as 108 - 105.
    for (const auto& [what, before] : unheard(change).members())
        if (what != change.what) others.set(what, before.toDecimal() + moved);
    keep(change, others);
}

Decimal balanceOf(const BalanceChange& change) {
    const BaseUser* account = BaseUser::User();
    return account ? account->*change.balance : 0;
}

/// `then` gets nothing when the account can't be had.
void askTheAccount(const BalanceChange& change, std::function<void(std::optional<bool> booked)> then) {
    constexpr float timeout = 10;
    const auto compare = [change, then](const BaseUser* account) {
        const Json before = unheard(change)[change.what];
        // Without an account nothing is settled, so the stored balance remains for a later try.
        if (!account || before.isNull()) return then({});
        const Decimal moved = account->*change.balance - before.toDecimal();
        const bool booked = moved == change.amount || moved == -change.amount;
        // Any other difference counts as not booked, which removes the entry and lets the change
        // be sent again.
        settle(change, booked ? moved : 0);
        then(booked);
    };
    BaseUser::Refresh(compare, timeout);
}

void send(const BalanceChange& change, const ServerCall& call, const Json& record, OnBooked done) {
    const Decimal before = balanceOf(change);
    underWay.insert(change.what);
    // Stored and saved before the request goes out, so that a later start of the app still finds
    // it.
    keep(change, unheard(change).set(change.what, before));
    ask(call, record, [change, before, done](const Answer& answer) {
        const auto own = underWay.find(change.what);
        if (own == underWay.end()) return done(answer, false);  // another player has the phone now
        // By iterator, to remove one entry and leave an equal one that still waits.
        underWay.erase(own);
        if (!change.tells(answer))
            return askTheAccount(change, [done](std::optional<bool> booked) { done({}, booked.value_or(false)); });
        // This runs before the balance is read again, so that what it writes to the account is
        // seen below.
        done(answer, false);
        // By the amount alone: the new balance may contain others that nobody has told of.
        const Decimal moved = balanceOf(change) - before;
        // Suppose 5 were booked and the balance went from 100 to 112, as 7 from another change
        // came in too. Settling with 5 moves the other's start to 105 and leaves its 7 to be
        // found.
        settle(change, moved == 0 ? 0 : moved < 0 ? -change.amount : change.amount);
    });
}

}  // namespace

void book(const BalanceChange& change, const ServerCall& call, const engine::Json& record, OnBooked done) {
    if (underWay.contains(change.what) || !unheard(change).has(change.what))
        return send(change, call, record, std::move(done));
    askTheAccount(change, [=](std::optional<bool> booked) {
        // An unknown result is not equal to false, so nothing is sent then and the caller hears
        // that no booking was found.
        if (booked == false) send(change, call, record, done);
        else done({}, booked.value_or(false));
    });
}

}  // namespace Tovani
