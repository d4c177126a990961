#pragma once
#include <functional>

#include "engine/data/json.h"
#include "platform/account/unheard.h"

namespace Tovani::Game {

struct GameOver;

/// What a game's runs have earned, as far as its record knows, or one of them. Some games count dots themselves.
struct Earned {
    engine::Decimal vouchers, water;
    RECORD(vouchers, water)

    bool operator==(const Earned&) const = default;
    engine::Decimal total() const { return vouchers + water; }
};
template <class Record>
Earned earnedIn(const Record& record) {
    return {record.gain_cash_voucher, record.gain_water};
}

/// The report of a run, until a server has accepted it.
struct UnheardReport : Unheard {
    std::string dappid;
    engine::Json report;
    Earned before;                   ///< in the game's record: more there shows that the report was booked
    bool certain = false;            ///< the server has told of that
    bool doubtful = true;            ///< it may have been booked
    int refusals = 0, failures = 0;  ///< those and all other answers that didn't accept it
    bool chest = true;               ///< opens for what it earns
    RECORD_OF(Unheard, dappid, report, before, certain, doubtful, refusals, failures, chest)

    /// Whether its game's others have to wait: of two in doubt the record couldn't tell which was booked. A game whose
    /// record can't be had isn't held up for ever, nor by a report that no server can take.
    bool holdsUp() const;
    /// Who has failed it again is left in peace for a while, and the longer, the more often he did.
    bool rests() const;
};

/// Keeps it on the phone as it is now, so that the player gets what his run has earned, late as it may be.
void keepReport(const UnheardReport& report);
void dropReport(const UnheardReport& report);
/// As it's kept now. Null when it's settled, or another player's.
const UnheardReport* findReport(const UnheardReport& report);
/// Whether the next report of the game has to wait for one that is in doubt.
bool isHeldUp(std::string_view dappid);
/// How much of a field the game's reports carry that are kept.
engine::Decimal carriedByKept(std::string_view dappid, std::string_view field);

/// Another run of the game has earned that meanwhile: it tells nothing about those that are kept.
void countEarned(std::string_view dappid, const Earned& gains);

/// Sends those that are kept and weren't booked, of one game or of all, one at a time for each. `gained` gets what each
/// brings, where a chest opens for it; `done` is called once, at the end.
void tellKeptReports(const std::function<void(const GameOver* gains)>& gained, const std::function<void()>& done,
                     std::string_view dappid = {});

}  // namespace Tovani::Game
