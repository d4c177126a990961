#include "platform/gameframework/record/kept_reports.h"

#include <set>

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

std::vector<UnheardReport> keptOf(std::string_view dappid) {
    std::vector<UnheardReport> list = keptReports();
    std::erase_if(list, [dappid](const UnheardReport& other) { return other.dappid != dappid; });
    return list;
}

std::set<std::string> telling;  // games

/// One after another: whether the first was booked shows only before the second is sent. Who gets no answer ends it,
/// and has gone to the end of the queue. `asks`: the record can be had, as far as is known.
void tellNext(GameRecord& record, const std::string& dappid, const Callback<GameOver>& gained,
              const std::function<void()>& done, bool asks = true) {
    const std::vector<UnheardReport> list = keptOf(dappid);
    const auto isNext = [](bool doubtful) {
        return [doubtful](const UnheardReport& unheard) { return unheard.doubtful == doubtful && !unheard.rests(); };
    };
    auto next = std::ranges::find_if(list, &UnheardReport::holdsUp);
    if (next == list.end() && asks) next = std::ranges::find_if(list, isNext(true));
    if (next == list.end()) next = std::ranges::find_if(list, isNext(false));
    if (next == list.end() || next->isUnderWay()) return done();

    const auto send = [=, &record](const UnheardReport& unheard) {
        record.send(unheard, true, [=, &record](const GameOver* gains, bool) {
            const UnheardReport* held = findReport(unheard);
            if (held && (held->doubtful || !held->rests())) return done();
            if (gains && unheard.chest) gained(gains);
            tellNext(record, dappid, gained, done);
        });
    };
    if (!next->doubtful) return send(*next);
    record.lookUp([=, &record, unheard = *next](std::optional<Earned> now) {
        const UnheardReport* held = findReport(unheard);
        if (!held || (!now && held->holdsUp())) return done();
        if (!now) return tellNext(record, dappid, gained, done, false);
        if (now->total() <= held->before.total()) return send(*held);
        const bool shows = held->chest && held->certain;
        GameOver gains = record.reportOf(unheard);
        gains.gain_cash_voucher = now->vouchers - held->before.vouchers;
        gains.gain_water = now->water - held->before.water;
        record.settle(unheard, false);
        if (shows) gained(&gains);
        tellNext(record, dappid, gained, done);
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

bool UnheardReport::holdsUp() const {
    constexpr int mostTries = 3;
    const auto age = TimeHelper::GetDateDiffSpan(sent, engine::DateTime::now());
    return isUnderWay() || (doubtful && failures < mostTries && age < engine::TimeSpan::fromHours(1));
}

bool UnheardReport::rests() const {
    const auto pause = engine::TimeSpan::fromMinutes(failures > 1 ? 1 << std::min(failures, finalRefusals) : 0);
    return TimeHelper::GetDateDiffSpan(sent, engine::DateTime::now()) < pause;
}

bool isHeldUp(std::string_view dappid) {
    return telling.contains(std::string(dappid)) || std::ranges::any_of(keptOf(dappid), &UnheardReport::holdsUp);
}

engine::Decimal carriedByKept(std::string_view dappid, std::string_view field) {
    engine::Decimal sum;
    for (const UnheardReport& unheard : keptOf(dappid)) sum += unheard.report[field].toDecimal();
    return sum;
}

void countEarned(std::string_view dappid, const Earned& gains) {
    std::vector<UnheardReport> list = keptReports();
    if (std::ranges::find(list, dappid, &UnheardReport::dappid) == list.end()) return;
    for (UnheardReport& unheard : list) {
        if (unheard.dappid != dappid) continue;
        unheard.before.vouchers += gains.vouchers;
        unheard.before.water += gains.water;
    }
    keep(std::move(list));
}

void tellKeptReports(const Callback<GameOver>& gained, const std::function<void()>& done, std::string_view dappid) {
    const auto underWay = std::make_shared<int>(1);
    const auto end = [underWay, done] {
        if (--*underWay == 0) done();
    };
    for (const UnheardReport& unheard : keptReports()) {
        const GameSpec* game = dappid.empty() || dappid == unheard.dappid ? findByDappid(unheard.dappid) : nullptr;
        if (!game || !telling.insert(unheard.dappid).second) continue;
        ++*underWay;
        tellNext(GameRecord::of(*game), unheard.dappid, gained, [end, dappid = unheard.dappid] {
            telling.erase(dappid);
            end();
        });
    }
    end();
}

}  // namespace Tovani::Game
