#pragma once

#include "platform/account/model_base.h"

/// Days are days of the year.
namespace Tovani {

struct DailyWaterData {
    int day = 0;            ///< of the last claim
    int index = 0;          ///< of the calendar: the step to be claimed next, from 1
    std::vector<int> list;  ///< grams: of the day's sign-ins, or of the calendar's five steps
    RECORD(day, index, list)
};

struct DailyExplor {
    int day = 0, count = 0;
    engine::Decimal water;
    RECORD(day, count, water)
};

struct DailyOrder {
    int water = 0;
    std::vector<std::string> list;
    RECORD(water, list)
};

struct DailyShare {
    int day = 0, count = 0;
    RECORD(day, count)
};

/// What the player has claimed of the small daily tasks.
struct WaterDropletsTask : ModelBase {
    enum Action { fetch = 0, freshRun = -1, calendar = 1, signIn = 2, shopVisit = 3, shared = 6 };

    int action = 0, level = 0, day = 0, index = 0;
    engine::Decimal water;  ///< the account's, in an answer
    engine::Decimal gain_water;
    float energy = 0;
    std::optional<DailyWaterData> daily;
    std::optional<DailyExplor> explor;
    std::optional<DailyWaterData> cont;
    std::optional<DailyOrder> order;
    std::optional<DailyShare> share;
    engine::DateTime create_time, update_time = engine::DateTime::now().addDays(-100), play_time;
    bool failed = false;
    RECORD_OF(ModelBase, action, level, day, index, water, gain_water, energy, daily, explor, cont, order, share,
              create_time, update_time, play_time, failed)

    static int today() { return engine::DateTime::now().dayOfYear(); }
    int signInsLeft() const;
    int visitsLeft() const;
    int sharesLeft() const;
    bool calendarOffers(int cell) const;  ///< today; cells count from 0
    bool isCurrent() const;               ///< may be shown without asking the server

    using Callback = Tovani::Callback<WaterDropletsTask>;
    static const WaterDropletsTask* Data();
    static void Register(WaterDropletsTask record, Callback callback);
    static void GetWaterDropletsTask(Callback callback);

    /// Claims so many grams, one claim at a time, and tells the player what came of it. The callback gets nothing
    /// when they weren't granted.
    static void Claim(Action action, int grams, Callback callback = [](const WaterDropletsTask*) {});
    /// Until the next sign-in may be claimed; nothing or less when it may.
    static engine::TimeSpan signInWait();
    static bool offersWater();  ///< a claim that costs only a tap is waiting
};

}  // namespace Tovani
