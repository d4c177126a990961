#pragma once
#include <functional>

#include "engine/data/json.h"
#include "platform/account/unheard.h"

namespace Tovani::Game {

struct GameOver;

/// The report of a run, until a server has accepted it.
struct UnheardReport : Unheard {
    std::string dappid;
    engine::Json report;
    engine::Decimal earned;  ///< in the game's record before it: more there shows that the report was booked
    bool doubtful = true;    ///< it may have been
    int refusals = 0;
    RECORD_OF(Unheard, dappid, report, earned, doubtful, refusals)
};

/// Keeps it on the phone as it is now, so that the player gets what his run has earned, late as it may be.
void keepReport(const UnheardReport& report);
void dropReport(const UnheardReport& report);
/// As it's kept now. Null when it's settled, or another player's.
const UnheardReport* findReport(const UnheardReport& report);
bool hasKeptReports();

/// Another run of the game has earned that meanwhile: it tells nothing about those that are kept.
void countEarned(std::string_view dappid, const engine::Decimal& gains);

/// Sends those that are kept and weren't booked. `gained` gets what each brings; `done` is called once, at the end.
void tellKeptReports(const std::function<void(const GameOver* gains)>& gained, const std::function<void()>& done);

}  // namespace Tovani::Game
