/*
 * Hands out water for daily tasks and for a separate daily dew, with limits by the server's own
 * day count. waterTasks loads the record through readTasks, which clears the counts of another
 * day, lets claim change it in memory and stores it before the water is credited. Without an
 * action the same path only reports, with a gain of 0.
 */
#include "server/account/accounts.h"
#include "server/core/endpoints.h"

namespace server {
namespace {

constexpr std::array streak = {10, 15, 20, 25, 30};  // grams on five days in a row

// Sent by the app as `action`. Another value above 0 matches no branch in claim, gains 0 and is
// refused.
enum Action { continuous = 1, signIn = 2, shopVisit = 3, share = 6 };

// What the account has claimed. `day` counts on for ever; the app is told days of the year.
Json readTasks(Call& call) {
    auto tasks = call.store().read(call.ucode, "water tasks");
    int today = call.clock().day(), last = tasks["streak day"].toInt(), step = tasks["step"].toInt(1);
    // `step` is the next streak day to claim, and 6 once all five are taken. A missed day restarts
    // it; a finished streak keeps its 6 until the day is over. Last claimed on day 9, step 6
    // becomes 1 on day 10, while step 4 stays.
    if (last < today - 1 || (last < today && step > static_cast<int>(streak.size()))) step = 1;
    if (tasks["day"].toInt() != today)
        tasks.set("day", today).set("signed", Json::List()).set("visits", 0).set("shares", 0);
    return tasks.set("step", step);
}

// Grams for the claim; 0 when there is nothing left to claim today.
int claim(Json& tasks, int action, int wished, int today) {
    constexpr int timesADay = 2;
    // A wish of 50 becomes 30 and one of 0 becomes 10, so a granted claim is never 0, which
    // waterTasks takes as a refusal.
    auto drawn = std::clamp(wished, 10, 30);  // the app draws these itself
    if (action == continuous && tasks["streak day"].toInt() != today) {
        int step = tasks["step"].toInt();
        tasks.set("streak day", today).set("step", step + 1);
        // The step is at most 5 here, as readTasks resets a 6 on any day after the last claim.
        return streak[static_cast<size_t>(step - 1)];
    }
    if (action == signIn && tasks["signed"].size() < timesADay) {
        auto amounts = tasks["signed"];
        tasks.set("signed", amounts.add(drawn));
        return drawn;
    }
    if (action == shopVisit && tasks["visits"].toInt() < timesADay) {
        tasks.set("visits", tasks["visits"].toInt() + 1);
        return drawn;
    }
    if (action == share && tasks["shares"].toInt() < 1) {
        tasks.set("shares", 1);
        return 20;
    }
    return 0;
}

Json waterTasks(Call& call) {
    auto tasks = readTasks(call);
    int action = call.body["action"].toInt(), today = call.clock().day(), gained = 0;
    if (action > 0) {
        gained = claim(tasks, action, call.body["gain_water"].toInt(), today);
        if (gained == 0) return call.refuse("今天已经领取完！");
        // claim has already moved the step on, so 6 means that the fifth day was taken just now.
        if (action == continuous && tasks["step"].toInt() > std::ssize(streak))
            credit(call.store(), call.ucode, "npk_big", 1);
    }
    call.store().write(call.ucode, "water tasks", tasks);

    auto now = call.clock().now();
    int day = now.dayOfYear();
    // The stored day is no day of the year, so this comes from the clock. Subtracting 1 from `day`
    // would give 0 on 1 January.
    int lastStep = tasks["streak day"].toInt() == today ? day : now.addDays(-1).dayOfYear();
    Json steps = Json::List();
    for (int grams : streak) steps.add(grams);
    auto answer = call.answer();
    answer.set("day", day).set("gain_water", gained);
    answer.set("water", credit(call.store(), call.ucode, "water", gained));
    answer.set("daily", Json().set("day", day).set("index", 0).set("list", tasks["signed"]));
    answer.set("explor", Json().set("day", day).set("count", tasks["visits"]).set("water", 0));
    answer.set("cont", Json().set("day", lastStep).set("index", tasks["step"]).set("list", steps));
    answer.set("order", Json().set("water", 0).set("list", Json::List()));
    answer.set("share", Json().set("day", day).set("count", tasks["shares"]));
    return answer.set("update_time", call.clock().text());
}

Json watering(Call& call) {
    if (call.store().read(call.ucode, "dew day").toInt() == call.clock().day()) return call.refuse("今天已经领取完！");
    call.store().write(call.ucode, "dew day", call.clock().day());
    // An amount of 0 is accepted too and still uses up the day, which is marked by now.
    auto amount = std::clamp(call.body["amount"].toInt(), 0, 30);
    return call.answer().set("water", credit(call.store(), call.ucode, "water", amount));
}

}  // namespace

std::span<const Endpoint> waterEndpoints() {
    static const Endpoint endpoints[] = {
        {platformApi,
         "WaterDropletsTask",
         "POST",
         {{"ucode"}, {"mobile"}, {"day"}, {"water", {}, 2}},
         Token::required,
         waterTasks},
        {platformApi, "Watering", "POST", {{"ucode"}, {"dappid"}}, Token::required, watering},
    };
    return endpoints;
}

}  // namespace server
