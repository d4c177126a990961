#include "platform/account/balance_change.h"

#include <map>

namespace Tovani {
namespace {

using engine::Decimal;

std::map<std::string, Decimal> balancesBefore;  // by the change whose answer was lost
const AccountOwned lostAnswers([] { balancesBefore.clear(); });

/// `then` gets nothing when the account can't be had.
void askTheAccount(const BalanceChange& change, std::function<void(std::optional<bool> booked)> then) {
    constexpr float timeout = 10;
    const auto compare = [change, then](const BaseUser* account) {
        const auto before = balancesBefore.find(change.what);
        if (!account || before == balancesBefore.end()) return then({});
        const Decimal moved = account->*change.balance - before->second;
        balancesBefore.erase(before);
        then(moved == change.amount || moved == -change.amount);
    };
    BaseUser::Refresh(compare, timeout);
}

void send(const BalanceChange& change, const ServerCall& call, const engine::Json& record, OnBooked done) {
    const BaseUser* account = BaseUser::User();
    const Decimal before = account ? account->*change.balance : 0;
    ask(call, record, [change, before, done](const Answer& answer) {
        if (change.tells(answer)) return done(answer, false);
        balancesBefore[change.what] = before;
        askTheAccount(change, [done](std::optional<bool> booked) { done({}, booked.value_or(false)); });
    });
}

}  // namespace

void book(const BalanceChange& change, const ServerCall& call, const engine::Json& record, OnBooked done) {
    if (!balancesBefore.contains(change.what)) return send(change, call, record, std::move(done));
    askTheAccount(change, [=](std::optional<bool> booked) {
        if (booked == false) send(change, call, record, done);
        else done({}, booked.value_or(false));
    });
}

}  // namespace Tovani
