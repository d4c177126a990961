/*
 * Holds reports of runs on the phone and tells them to the server until they are booked, taken
 * back or refused too often. keepReport stores one; tellKeptReports starts a Teller for a game,
 * which sends its reports one by one and goes on from the callbacks. A report is stored as
 * doubtful before it's posted, so that one whose answer got lost is checked against what the
 * server says was earned before it may go out again.
 */
#include "platform/gameframework/record/kept_reports.h"

#include <algorithm>
#include <set>

#include "platform/account/base_user.h"
#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game {
namespace {

struct KeptReports {
    std::vector<KeptReport> list;
    RECORD(list)
};
PhoneRecord<KeptReports> kept("KeptReports");

// A copy, so callers can walk it while drop and keep rewrite the stored list.
std::vector<KeptReport> allKept() { return kept.get() ? kept.get()->list : std::vector<KeptReport>(); }

bool isKept(const KeptReport& report) { return std::ranges::count(allKept(), report.text(), &KeptReport::text) > 0; }

/// Gone from the phone, unless it is put back at the end of the queue.
void drop(const KeptReport& report, std::optional<KeptReport> back = {}) {
    KeptReports reports{allKept()};
    std::erase_if(reports.list, [&](const KeptReport& other) { return other.text() == report.text(); });
    if (back) reports.list.push_back(*back);
    if (reports.list.empty()) kept.remove();
    else kept.put(std::move(reports));
}
// Storing again replaces the one with the same text and moves it to the end: changed flags are
// saved this way, and a report that failed queues behind the others.
void keep(const KeptReport& report) { drop(report, report); }

/// One in doubt comes first: of two, the game's record couldn't tell which was booked.
std::optional<KeptReport> nextOf(const GameSpec& game) {
    std::optional<KeptReport> next;
    for (const KeptReport& report : allKept()) {
        if (report.dappid != game.dappid) continue;
        if (report.doubtful) return report;
        if (!next && !report.rests()) next = report;
    }
    return next;
}

/// Tells a game's reports one after another.
struct Teller {
    GameRecord& record;
    std::function<void(const GameOver&)> earned;
    std::function<void()> done;

    void next() const {
        const std::optional<KeptReport> report = nextOf(record.game());
        // A doubtful report still under way ends the round: nothing else of the game goes out
        // before it's settled.
        if (!report || (report->doubtful && report->isUnderWay())) return done();
        if (report->doubtful || !record.knowsEarned()) lookUp(*report);
        else send(*report);
    }

    /// Who can't see the record now can't tell later either whose its growth was: all wait.
    void lookUp(KeptReport report) const {
        // The Teller is copied into the callback, as tellKeptReports makes only a temporary one.
        record.lookUp([*this, report](std::optional<Earned> now) mutable {
            if (!now) return done();
            if (!isKept(report)) return next();
            // A grown total means it was booked though the answer was lost: with 2 vouchers before
            // and 5 now, it brought 3.
            if (report.doubtful && report.before && now->total() > report.before->total()) {
                GameOver gains = record.reportOf(report.report);
                gains.gain_cash_voucher = now->vouchers - report.before->vouchers;
                gains.gain_water = now->water - report.before->water;
                book(report, gains, ToldBy::record);
            } else if (report.doubtful) {
                report.wait();
                keep(report);
            }
            next();
        });
    }

    void send(KeptReport report) const {
        // Stored before the post: if the app ends before the answer, a later start finds it
        // doubtful and looks it up.
        report.goOut(record.earned());
        keep(report);
        const auto answered = [*this, report](const Answer& answer, const GameOver* gains) mutable {
            if (!isKept(report)) return next();  // another player's turn
            if (gains) {
                book(report, *gains, ToldBy::answer);
                return next();
            }
            report.comeBack(answer);
            report.refusals < finalRefusals ? keep(report) : drop(report);
            // After a failure the game's other reports wait for another call of tellKeptReports.
            done();
        };
        record.post(record.reportOf(report.report), answered);
    }

    void book(const KeptReport& report, const GameOver& gains, ToldBy toldBy) const {
        // Dropped first, so that carriedByKept no longer counts it while its gains are handed
        // over.
        drop(report);
        record.handOver(record.reportOf(report.report), toldBy);
        if (report.chest) earned(gains);
    }
};

std::set<std::string, std::less<>> telling;  // games

}  // namespace

void KeptReport::goOut(const std::optional<Earned>& earned) {
    sent = engine::DateTime::now();
    over = false;
    doubtful = true;
    before = earned;
}

void KeptReport::comeBack(const Answer& answer) {
    sent = engine::DateTime::now();  // the phone may have slept meanwhile, and the server gets its time after that
    over = answer.isOver();
    // In doubt only if it went out and wasn't refused: the server may have booked it without the
    // phone hearing of it.
    doubtful = answer.isSent() && !answer.refused();
    const bool signedIn = BaseUser::IsSignedIn();  // who isn't may be again in a moment
    failures += over && signedIn;
    refusals += answer.refused() && signedIn;
}

bool KeptReport::rests() const {
    // One failure costs no pause, two cost 1 << 2 = 4 minutes, and each more doubles that until
    // finalRefusals caps it.
    const auto pause = engine::TimeSpan::fromMinutes(failures > 1 ? 1 << std::min(failures, finalRefusals) : 0);
    return TimeHelper::GetDateDiffSpan(sent, engine::DateTime::now()) < pause;
}

std::string keepReport(GameRecord& record, Chest chest) {
    GameOver report = record.makeReport();
    report.mobile = report.acode = nullptr;  // it may stay on the phone when another player signs in
    KeptReport fresh;
    fresh.dappid = record.game().dappid;
    fresh.report = engine::toTree(report);
    fresh.chest = chest == Chest::opens;
    keep(fresh);
    return fresh.text();
}

bool takeBack(const std::string& text) {
    const std::vector<KeptReport> all = allKept();
    const auto found = std::ranges::find(all, text, &KeptReport::text);
    // False, too, if no report has this text; one that came back refused and is still kept can be
    // taken back.
    if (found == all.end() || found->doubtful) return false;
    drop(*found);
    return true;
}

void tellKeptReports(const std::function<void(const GameOver&)>& earned, const std::function<void()>& done) {
    for (const KeptReport& report : allKept()) {
        const GameSpec* game = findByDappid(report.dappid);
        if (!game || !telling.insert(report.dappid).second) continue;
        const auto end = [done, dappid = report.dappid] {
            // Erased first, so that done may start the game's telling again.
            telling.erase(dappid);
            done();
        };
        Teller{GameRecord::of(*game), earned, end}.next();
    }
}

bool isTelling(std::string_view dappid) { return dappid.empty() ? !telling.empty() : telling.contains(dappid); }

// Doubtful reports count too, until they are dropped.
engine::Decimal carriedByKept(std::string_view dappid, std::string_view field) {
    engine::Decimal sum;
    for (const KeptReport& report : allKept())
        if (report.dappid == dappid) sum += report.report[field].toDecimal();
    return sum;
}

}  // namespace Tovani::Game
