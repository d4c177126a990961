#pragma once

#include "platform/account/cached_record.h"
#include "platform/account/request.h"
#include "platform/gameframework/record/game_over.h"
#include "platform/gameframework/record/kept_reports.h"

namespace Tovani::Game {

/// The record without the fields that never leave the phone: those whose names begin with "_".
engine::Json asSent(const GameUser& user);

/// Who has told that a report was booked.
enum class ToldBy : uint8_t { answer, record };

/// What a game decides itself where the catalogue's row doesn't do: part of its `GamePlay`.
struct RecordRules {
    /// Corrects what was made of a registration's answer.
    void (*mergeAnswer)(GameUser& merged, const GameUser& answer, const GameUser& current) = nullptr;
    void (*fillGameOver)(GameOver& report) = nullptr;
    /// Of a report that hands something over, once it's booked.
    void (*handOver)(GameUser& user, const GameOver& sent, ToldBy toldBy) = nullptr;
};

/// The player's record of one game: kept on the phone, registered with the server, and reported after
/// a run. Lives as long as the app.
class GameRecord {
public:
    static GameRecord& of(const GameSpec& game);

    explicit GameRecord(const GameSpec& game);

    /// Read it afresh where it's needed: another player may have signed in.
    GameUser& user();
    void save();

    const GameSpec& game() const { return row; }

    /// Whether the game has to register: once in each run of the app, with bests that no report has told, and when the
    /// last save is longer ago than the hours after which it asks its server again.
    bool isDue(int hours) { return due || hours == 0 || !cache.savedWithin(engine::TimeSpan::fromHours(hours)); }

    /// Posts the record and takes over the answer. Without an accepted answer nothing changes, and the
    /// callback gets nothing.
    void Register(Callback<GameUser> callback);
    /// Asks the server what the game's runs have earned, and takes over no more than that. Nothing: it can't tell now.
    /// Where it never will, what the phone knows has to do.
    void lookUp(std::function<void(std::optional<Earned>)> found);
    /// Whether a server has told of that since the app's start, or never will. Before, the player may have earned on
    /// another phone.
    bool knowsEarned() const { return known || refusals.areFinal(); }
    std::optional<Earned> earned();  ///< by a server's word

    void startRun(bool replay = false);
    void continueRun();                   ///< a saved one goes on
    void reviveRun() { running = true; }  ///< the one that has just ended goes on, and stays one play
    void dropRun() { running = false; }   ///< it counts for nothing
    bool isRunning() const { return running; }
    /// Counts the run and raises the bests. Ignored until the next start, since games may tell of one end twice.
    bool GameOverUpdate(RunKind kind = RunKind::normal);

    /// The same for a run without a result: it is a play, and no more.
    bool loseRun();
    /// Raises the bests by a run that goes on.
    void updateInRun();
    /// Adds what the run has brought so far to the row's sum.
    void keepSum();

    /// Whether the last run is reported: it brought a new best or was a challenge.
    bool hasReport(RunKind kind = RunKind::normal);
    /// Reports it. The callback gets the answer with the run's gains, or nothing: nobody tries again. What may earn
    /// something goes through `earnings::collect` instead.
    void SendGameOver(Callback<GameOver> callback, RunKind kind = RunKind::normal);
    GameOver makeReport(RunKind kind = RunKind::normal);
    GameOver reportOf(const engine::Json& kept);  ///< one that was kept, as it's sent now
    /// Sends a report. `gains` is null when it wasn't accepted.
    void post(const GameOver& report, std::function<void(const Answer& answer, const GameOver* gains)> answered);
    void handOver(const GameOver& booked, ToldBy toldBy);
    /// For bests that no report carries: the next start of the game registers.
    void registerSoon();

    void setAside();

private:
    friend class GamePlay;

    void askRecord(float timeout, std::function<void(const GameUser* answer, const GameUser& sent)> answered);
    GameUser merged(const GameUser& answer, const GameUser& sent);
    void addGains(const GameOver& gains);  ///< as the next registration will
    void countEnd(GameUser& user);
    void countCompleted(GameUser& user) const;
    void judge(GameUser& user) const;
    int raiseBests(GameUser& user) const;

    const GameSpec& row;
    RecordRules rules;
    CachedRecord<GameUser> cache;
    bool running = false, counted = false;  ///< the run, and whether it is among the plays
    engine::Decimal summed;                 ///< of the run, in the row's sum
    bool known = false;                     ///< what its runs have earned, by a server's word since the app's start
    bool due = true;                        ///< something that only a registration tells
    Refusals refusals;
};

}  // namespace Tovani::Game
