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

KeptReports without(const UnheardReport& report) {
    KeptReports reports = kept.get() ? *kept.get() : KeptReports();
    std::erase_if(reports.list, [text = report.report.toText()](const UnheardReport& other) {
        return other.report.toText() == text;
    });
    return reports;
}

}  // namespace

void keepReport(const UnheardReport& report) {
    KeptReports reports = without(report);
    reports.list.push_back(report);
    kept.put(std::move(reports));
}

void dropReport(const UnheardReport& report) {
    KeptReports reports = without(report);
    reports.list.empty() ? kept.remove() : void(kept.put(std::move(reports)));
}

int sendKeptReports(const Callback<GameOver>& answered) {
    const KeptReports reports = kept.get() ? *kept.get() : KeptReports();
    int sent = 0;
    for (const UnheardReport& unheard : reports.list) {
        const GameSpec* game = findByDappid(unheard.dappid);
        if (!game || unheard.isUnderWay()) continue;
        ++sent;
        GameRecord& record = GameRecord::of(*game);
        const auto send = [&record, unheard, answered] {
            record.send(unheard, true, [answered](const GameOver* gains, bool) { answered(gains); });
        };
        if (!unheard.doubtful) {
            send();
            continue;
        }
        record.Register([unheard, answered, send](const GameUser* now) {
            if (now && earnedIn(*now) <= unheard.earned) return send();
            if (now) dropReport(unheard);
            answered(nullptr);
        });
    }
    return sent;
}

}  // namespace Tovani::Game
