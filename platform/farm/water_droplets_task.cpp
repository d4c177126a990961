
/*
 * Keeps the account's record of daily water claims and carries claims to the server. Questions and
 * claims both go out through Register, which stores the answer in keptTasks; the rows read it from
 * there through Data. Claim changes a copy of the record, lets one request run at a time and,
 * where an answer went missing, can tell from a fresh record whether the claim was counted. The
 * time of the last sign-in is kept apart, in the device's settings, for the 30 minutes between two
 * sign-ins.
 */
#include "platform/farm/water_droplets_task.h"

#include <tuple>

#include "platform/account/refusal.h"
#include "platform/account/renewed.h"
#include "platform/farm/farm_calls.h"

namespace Tovani {
namespace {

constexpr const char* lastSignInKey = "DailySignViewLeftTime";

AccountRecord<WaterDropletsTask> keptTasks("WaterDropletsTask", {.prepare = stampWhenStale<WaterDropletsTask>});

// Set before a claim goes out and cleared once its outcome is known, so a second tap meanwhile
// gets a message instead of a second request.
bool claimUnderWay = false;
bool tasksInDoubt = false;  // a claim failed: the server may know better
const AccountOwned ownedSignIn([] { claimUnderWay = tasksInDoubt = false; });

// The figures a successful claim moves. Two of these tuples that differ show that something was
// counted between them.
auto claimsOf(const WaterDropletsTask& tasks) {
    return std::tuple(tasks.cont ? tasks.cont->index : 0, tasks.signInsLeft(), tasks.visitsLeft(), tasks.sharesLeft());
}

void noteSignIn(engine::DateTime when) {
    engine::settings().setText(lastSignInKey, TimeHelper::FormatTime(when));
    engine::settings().save();
}

}  // namespace

// The list's length is the number of sign-ins on its day: one entry from today leaves 1, while a
// list from another day leaves 2. Without a daily part there are none, unlike visits and shares,
// which then count as unused.
int WaterDropletsTask::signInsLeft() const {
    if (!daily) return 0;
    return daily->day == today() ? std::max(0, 2 - static_cast<int>(daily->list.size())) : 2;
}
int WaterDropletsTask::visitsLeft() const {
    return explor && explor->day == today() ? std::max(0, 2 - explor->count) : 2;
}
int WaterDropletsTask::sharesLeft() const { return share && share->day == today() ? std::max(0, 1 - share->count) : 1; }

// The check of the day limits the calendar to one step a day: with index 3 cell 2 is on offer
// until cont->day is today.
bool WaterDropletsTask::calendarOffers(int cell) const {
    return cont && cell + 1 == cont->index && cell >= 0 && cell < std::ssize(cont->list) && cont->day != today();
}

bool WaterDropletsTask::isCurrent() const {
    // A later day than today is one of last year, and so may be any day of a record that old.
    const bool recent = TimeHelper::GetDateDiffSpan(engine::DateTime::now(), update_time).totalDays() < 3;
    if (!cont || cont->list.empty() || cont->day > today() || !recent) return false;
    // Below step 5 the run holds on the day of the last claim and the day after: day 100 is good
    // on 100 and 101, but not on 102. At step 5 it holds on the day of the claim alone.
    return cont->index == 5 ? cont->day == today() : cont->index < 6 && cont->day + 1 >= today();
}

const WaterDropletsTask* WaterDropletsTask::Data() { return keptTasks.get(); }

void WaterDropletsTask::Register(WaterDropletsTask record, Callback callback) {
    record.takeAccount();
    record.dappid = "WaterDropletsTask";
    record.day = today();
    record.energy = BaseUser::GetHP();
    askAndKeep<WaterDropletsTask>({.endpoint = Constant::WaterDropletsTask,
                                   .signs = {{"ucode"}, {"mobile"}, {"day"}, {"water", {}, 2}},
                                   .once = true},
                                  engine::toTree(record), keptTasks, [callback](const WaterDropletsTask* answer) {
                                      // Settled before the callback runs, because the callback may
                                      // ask for the tasks again and GetWaterDropletsTask reads it.
                                      // A good answer clears an earlier doubt.
                                      tasksInDoubt = !answer || answer->error != 0;
                                      callback(answer);
                                  });
}

void WaterDropletsTask::GetWaterDropletsTask(Callback callback) {
    // Here the callback runs before this method returns, so callers must be ready for an answer at
    // once.
    if (Data() && Data()->isCurrent() && !tasksInDoubt) return callback(Data());
    WaterDropletsTask record = Data() ? *Data() : WaterDropletsTask();
    // Only a record that has run out starts a fresh run, without its old calendar. One that is
    // merely in doubt is fetched as it stands.
    const bool over = Data() && !Data()->isCurrent();
    record.action = over ? freshRun : fetch;
    if (over) record.cont.reset();
    Register(std::move(record), std::move(callback));
}

void WaterDropletsTask::Claim(Action action, int grams, Callback callback) {
    if (!Data() || claimUnderWay) {
        toast(claimUnderWay ? "正在处理中..." : action == shared ? "OnShareGainWater数据错误！" : "数据错误！");
        return callback(nullptr);
    }
    claimUnderWay = true;
    // The changes below go into a copy; the kept record isn't touched by them, so a refused claim
    // leaves nothing to undo here.
    WaterDropletsTask record = *Data();
    record.action = action;
    record.gain_water = grams;
    if (action == calendar && record.cont) record.cont->day = today();
    if (action == signIn && record.daily) {
        // The exchange sets today and yields the former day. Sign-ins of another day must go
        // before this one is added, or signInsLeft would count them as today's.
        if (std::exchange(record.daily->day, today()) != today()) record.daily->list.clear();
        record.daily->list.push_back(grams);
    }
    // The tuple is taken now, before the request can change the kept record. If it was (3, 2, 2,
    // 1) and the new record gives (3, 1, 2, 1), the sign-in was counted and goes on as granted,
    // with the grams put back for the message. This relies on tasksInDoubt: without it a current
    // record would be handed back unasked and look unchanged.
    const auto renew = [before = claimsOf(*Data()), grams](const Callback& then) {
        GetWaterDropletsTask([=](const WaterDropletsTask* tasks) {
            if (!tasks || tasks->error != 0 || claimsOf(*tasks) == before) return then(nullptr);
            WaterDropletsTask claimed = *tasks;
            claimed.gain_water = grams;
            then(&claimed);
        });
    };
    const auto answered = [action, callback](const WaterDropletsTask* answer) {
        // Comes before both ways out; a refused claim would otherwise block the later ones.
        claimUnderWay = false;
        if (!acceptedOrTold(answer, action == shared ? "share未知错误！" : "未知错误！")) {
            if (answer) BaseUser::Refresh([](const BaseUser*) {});  // it may have been had unheard
            return callback(nullptr);
        }
        if (action == signIn) noteSignIn(engine::DateTime::now());
        if (answer->water > 0) BaseUser::UpdateWater(answer->water);
        toast(engine::fill("您成功获得了{0}克水！", answer->gain_water.toFixed(2)));
        if (action == calendar) BaseUser::Refresh([](const BaseUser*) {});  // the last day brings a bag
        callback(answer);
    };
    Register(std::move(record), renewed<WaterDropletsTask>(renew, answered));
}

engine::TimeSpan WaterDropletsTask::signInWait() {
    if (!Data() || !Data()->daily || Data()->daily->day != today()) return {};
    const auto now = engine::DateTime::now();
    // With no time stored, one 100 days back is written, which puts the wait far below zero.
    if (!engine::settings().has(lastSignInKey)) noteSignIn(now.addDays(-100));
    std::string stored = engine::settings().getText(lastSignInKey);
    std::ranges::replace(stored, ' ', 'T');
    const auto last = engine::DateTime::parse(stored);
    // A sign-in at 10:00 gives 10 minutes when asked at 10:20 and less than nothing after 10:30. A
    // text that can't be parsed means no wait.
    return last ? last->addMinutes(30) - now : engine::TimeSpan();
}

bool WaterDropletsTask::offersWater() {
    const WaterDropletsTask* tasks = Data();
    if (!tasks || !tasks->cont) return true;
    // The index counts from 1 and the cells from 0, hence the - 1.
    return tasks->calendarOffers(tasks->cont->index - 1) || (tasks->signInsLeft() > 0 && signInWait().ticks() <= 0);
}

}  // namespace Tovani
