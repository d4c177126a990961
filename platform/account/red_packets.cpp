/*
 * Keeps this phone's tally of opened red packets and asks the server for welcome packets and
 * salaries. DailyReward holds the day's salary, the number of other packets and their vouchers,
 * and it is read and stored back as a whole. WelcomeInfo keeps the last accepted answer, marked
 * with today's number if it was a salary of today, and GetSalary relies on that mark.
 */
#include "platform/account/red_packets.h"

#include "platform/account/cached_record.h"
#include "platform/account/device.h"
#include "platform/account/notices.h"

namespace Tovani {

using engine::DateTime;

namespace {

PhoneRecord<DailyReward> packets("DailyReward");

void stampWelcome(WelcomeInfo& info, const WelcomeInfo*) {
    // Only a packet created a minute or more ago gets the present time; a younger one keeps its
    // `update_time`.
    const engine::TimeSpan age = TimeHelper::GetDateDiffSpan(DateTime::now(), info.create_time);
    if (age >= engine::TimeSpan::fromMinutes(1)) info.update_time = DateTime::now();
}
PhoneRecord<WelcomeInfo> welcomes("WelcomeInfoUser", {.prepare = stampWelcome});

int today() { return DateTime::today().dayOfYear(); }

/// A time from before yesterday isn't the packet's own: then it counts when it's heard of.
bool isTodays(const WelcomeInfo& packet) {
    const DateTime today = DateTime::today();
    const bool isDated = packet.create_time >= today.addDays(-1);
    // An undated packet heard of less than `fastClock` minutes after midnight falls before today,
    // so it isn't taken for today's.
    return (isDated ? packet.create_time : DateTime::now().addMinutes(-fastClock)) >= today;
}

const DailyReward& todaysPackets() {
    DailyReward reward = DailyReward::Cache();
    if (reward.day == today()) return *packets.get();
    // A new day resets the count and the amount, but vouchers not yet cashed in are carried over.
    return packets.put({.day = today(), .vouchers = std::move(reward.vouchers)});
}

}  // namespace

DailyReward DailyReward::Cache() {
    const DailyReward* held = packets.get();
    return held ? *held : DailyReward();
}

float DailyReward::GetDailyReward() {
    DailyReward reward = Cache();
    float sum = 0;
    // Each voucher is set to 0 as it's added, and the list is stored again: 0.5 and 0.25 give 0.75
    // once, then 0.
    for (float& voucher : reward.vouchers) sum += std::exchange(voucher, 0);
    packets.put(reward);
    return sum;
}

int DailyReward::GetPlay() { return todaysPackets().play; }
float DailyReward::GetAmount() { return todaysPackets().amount; }

void DailyReward::Add(float amount, int kind) {
    DailyReward reward = Cache();
    if (kind == salary) {
        // Salaries of one day add up, while the first of another day replaces the old amount: 2
        // held and 3 added make 5 today, but 3 if the 2 is from yesterday.
        reward.amount = reward.day == today() ? reward.amount + amount : amount;
        reward.day = today();
    } else {
        reward.play++;
        reward.vouchers.push_back(amount);
    }
    packets.put(reward);
}

WelcomeInfo::WelcomeInfo() { takeDevice(*this); }

void WelcomeInfo::Welcome(WelcomeInfo request, Callback<WelcomeInfo> callback) {
    request.play = DailyReward::Cache().play;
    const bool daily = request.action == DailyReward::salary;
    ask({.endpoint = Constant::Welcome, .signs = {{"ucode"}, {"mobile"}}, .once = true}, engine::toTree(request),
        [daily, callback](const Answer& answer) {
            std::optional<WelcomeInfo> info = answer.as<WelcomeInfo>();
            if (!info) toast("网络出了点小状况：）");
            // Must be set before the record is stored, or GetSalary wouldn't find today's salary.
            if (info && daily && isTodays(*info)) info->day = today();
            if (info && answer.accepted()) welcomes.put(*info);
            callback(info ? &*info : nullptr);
        });
}

const WelcomeInfo* WelcomeInfo::Data() { return welcomes.get(); }

float WelcomeInfo::GetSalary() {
    // Keeps a salary of 0 apart from the plain 0 that means none was taken today.
    constexpr float taken = 0.00001f;
    const WelcomeInfo* info = Data();
    return info && info->day == today() ? info->amount + taken : 0;
}

}  // namespace Tovani
