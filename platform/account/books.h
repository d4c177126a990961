#pragma once

#include <deque>

#include "platform/account/base_user.h"
#include "platform/account/unheard.h"

namespace Tovani {

/// Something that is asked of one of the account's balances.
struct Trade {
    engine::Decimal amount;  ///< as the balance changes: below 0 when it's spent
    /// What the servers hand over or take away themselves, named alike in a second try. Empty: the phone does that.
    std::string served = {};
    bool comesAgain = true;  ///< the player can try it again; what he has found is there once
};

enum class Traded {
    told,      ///< by the answer
    booked,    ///< no answer has told, but the account does
    failed,    ///< nothing was booked
    doubtful,  ///< a server may still be at this trade or the one before: it's looked up before the next one
};
using OnTraded = std::function<void(const Answer&, Traded)>;

/// What the player is told of the last one.
inline constexpr std::string_view beingLookedUp = "上一笔交易正在核对，请稍后再试";

/// One of the account's balances. Trades are asked for one at a time, so that the account's record tells of each whose
/// answer was lost. What was booked without the player having had it is his again: his next trade uses it up.
class Books {
public:
    static Books gems, gold;

    /// `done` is called once. The record tells the amount in `member`.
    void trade(Trade trade, ServerCall call, engine::Json record, const char* member, OnTraded done);
    /// What a server has told of, by another way than a trade: a doubtful one isn't judged by it.
    void gained(const engine::Decimal& amount);
    engine::Decimal ahead() const { return read().ahead; }
    /// From a purchase's callback: the player can't have what he has paid for.
    void giveBack(const engine::Decimal& amount) { conclude({.amount = amount}, Traded::booked); }
    bool areBusy() const { return !jobs.empty(); }  ///< with trades that the next one would wait for

    /// Makes the servers' record the phone's: it tells of doubtful trades, and gets what the phone is ahead.
    /// `held` is the same player's one before.
    static void compare(BaseUser& fresh, const BaseUser* held, const AskedAt& asked);

private:
    struct Asked : Unheard {
        engine::Decimal amount, before;
        engine::Text served;
        RECORD_OF(Unheard, amount, before, served)
    };
    struct Kept {
        engine::Decimal ahead;  ///< of the servers: what the phone counts and they don't
        std::optional<Asked> doubtful;
        RECORD(ahead, doubtful)
    };
    struct Job {
        Trade trade;
        ServerCall call;
        engine::Json record;
        const char* member;
        OnTraded done;
    };

    Books(const char* key, engine::Decimal BaseUser::* balance) : key(key), balance(balance) {}
    Kept read() const;
    void write(const Kept& books) const;

    void begin();
    void proceed();
    void send(const engine::Decimal& amount);
    void heard(const Answer& answer, const engine::Decimal& amount);
    void finish(const Answer& answer, Traded how);
    void conclude(const Trade& trade, Traded how);
    void decide(const engine::Decimal& now, const engine::DateTime& time);
    void settle(Traded how);  ///< the doubtful one: booked or failed
    void forget();

    const char* key;
    engine::Decimal BaseUser::* balance;
    std::deque<Job> jobs;  ///< the first is under way
    bool sending = false;
    int player = 0;               ///< counts those who have had the phone
    std::optional<Asked> found;   ///< booked, as the first job's look at the account has told
    std::optional<Asked> putOff;  ///< doubtful again when the find that came between has been heard
    AccountOwned owned{[this] { forget(); }};
};

}  // namespace Tovani
