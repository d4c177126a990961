#pragma once
#include <functional>

#include "engine/data/json.h"
#include "platform/account/request.h"
#include "platform/account/unheard.h"
#include "platform/gameframework/record/earned.h"

namespace Tovani::Game {

class GameRecord;
struct GameOver;

/// The report of a run that may earn something, until a server has accepted it: it waits, goes out, and may come back.
struct KeptReport : Unheard {
    std::string dappid;
    engine::Json report;
    bool chest = true;  ///< opens for what it earns
    /// In the game's record when it went out: more there shows that it was booked. None: it went out unseen.
    std::optional<Earned> before;
    bool doubtful = false;           ///< it went out, and nobody has told whether it was booked
    int refusals = 0, failures = 0;  ///< those, and all answers that didn't accept it
    RECORD_OF(Unheard, dappid, report, chest, before, doubtful, refusals, failures)

    void wait() { doubtful = false; }
    void goOut(const std::optional<Earned>& earned);
    void comeBack(const Answer& answer);

    std::string text() const { return report.toText(); }  ///< no two are alike
    /// Who has failed it again is left in peace for a while, and the longer, the more often he did.
    bool rests() const;
};

enum class Chest : uint8_t { none, opens };

/// Keeps the report of the game's last run, in which it may have earned something. Returns its text.
std::string keepReport(GameRecord& record, Chest chest);
/// Forgets one that hasn't gone out. False: it has.
bool takeBack(const std::string& text);
/// Sends what is kept. `earned` gets what each report brings, where a chest opens for it; `done` is called for each
/// game.
void tellKeptReports(const std::function<void(const GameOver& gains)>& earned, const std::function<void()>& done);
/// Whether reports of the game are under way, or of any.
bool isTelling(std::string_view dappid = {});

/// How much of a field the game's reports carry that are kept.
engine::Decimal carriedByKept(std::string_view dappid, std::string_view field);

}  // namespace Tovani::Game
