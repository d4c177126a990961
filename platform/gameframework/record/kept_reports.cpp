#include "platform/gameframework/record/kept_reports.h"

#include "platform/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"

namespace Tovani::Game {
namespace {

struct KeptReports {
    std::vector<UnheardReport> list;
    RECORD(list)
};
PhoneRecord<KeptReports> kept("KeptReports");

std::vector<UnheardReport> keptReports() { return kept.get() ? kept.get()->list : std::vector<UnheardReport>(); }

void keep(std::vector<UnheardReport> list) {
    if (list.empty()) return kept.remove();
    KeptReports reports;
    reports.list = std::move(list);
    kept.put(std::move(reports));
}

std::vector<UnheardReport> without(const UnheardReport& report) {
    std::vector<UnheardReport> list = keptReports();
    std::erase_if(
        list, [text = report.report.toText()](const UnheardReport& other) { return other.report.toText() == text; });
    return list;
}

bool isTelling = false;

/// One after another: whether the first was booked shows only before the second is sent. Who gets no answer ends it,
/// and has gone to the end of the queue.
void tellNext(const Callback<GameOver>& gained, const std::function<void()>& done) {
    const std::vector<UnheardReport> list = keptReports();
    const auto next = std::ranges::find_if(
        list, [](const UnheardReport& unheard) { return findByDappid(unheard.dappid) && !unheard.isUnderWay(); });
    const auto end = [done] {
        isTelling = false;
        done();
    };
    if (next == list.end()) return end();

    GameRecord& record = GameRecord::of(*findByDappid(next->dappid));
    const auto send = [&record, gained, done, end](const UnheardReport& unheard) {
        record.send(unheard, true, [gained, done, end](const GameOver* gains, bool) {
            if (!gains) return end();
            gained(gains);
            tellNext(gained, done);
        });
    };
    if (!next->doubtful) return send(*next);
    keepReport(*next);
    record.Register([unheard = *next, gained, done, end, send](const GameUser* now) {
        const UnheardReport* held = findReport(unheard);
        if (!now || !held) return end();
        if (earnedIn(*now) <= held->earned) return send(*held);
        dropReport(unheard);
        tellNext(gained, done);
    });
}

}  // namespace

void keepReport(const UnheardReport& report) {
    std::vector<UnheardReport> list = without(report);
    list.push_back(report);
    keep(std::move(list));
}

void dropReport(const UnheardReport& report) {
    if (findReport(report)) keep(without(report));
}

const UnheardReport* findReport(const UnheardReport& report) {
    if (!kept.get()) return nullptr;
    const std::vector<UnheardReport>& list = kept.get()->list;
    const auto found = std::ranges::find(list, report.report.toText(),
                                         [](const UnheardReport& other) { return other.report.toText(); });
    return found == list.end() ? nullptr : &*found;
}

bool hasKeptReports() { return kept.get() != nullptr; }

void countEarned(std::string_view dappid, const engine::Decimal& gains) {
    std::vector<UnheardReport> list = keptReports();
    if (std::ranges::find(list, dappid, &UnheardReport::dappid) == list.end()) return;
    for (UnheardReport& unheard : list)
        if (unheard.dappid == dappid) unheard.earned += gains;
    keep(std::move(list));
}

void tellKeptReports(const Callback<GameOver>& gained, const std::function<void()>& done) {
    if (std::exchange(isTelling, true)) return done();
    tellNext(gained, done);
}

}  // namespace Tovani::Game
