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
    bool refused = false;
    RECORD_OF(Unheard, dappid, report, earned, doubtful, refused)
};

/// Keeps it on the phone as it is now, so that the player gets what his run has earned, late as it may be.
void keepReport(const UnheardReport& report);
void dropReport(const UnheardReport& report);

/// Sends those that are kept and weren't booked, and gives their number. `answered` gets what each brings, or nothing.
int sendKeptReports(const std::function<void(const GameOver* gains)>& answered);

}  // namespace Tovani::Game
