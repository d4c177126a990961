/*
 * Handles the daily rewards: red packets counted on the phone, the welcome packet and salary,
 * invitation codes, the shop's card and water. Packets live in a local account record that is
 * read, changed and put back whole. The other calls ask the server; of their answers, the welcome
 * info and the shop card are kept, and only when accepted. A refused answer still reaches the
 * callback, which gets null when there is no readable one.
 */
#include "platform/account/daily.h"

#include "platform/account/base_user.h"
#include "platform/account/challenge.h"
#include "platform/account/device.h"
#include "platform/account/notices.h"

namespace Tovani {
namespace {

using engine::DateTime;

AccountRecord<DailyReward> packets("DailyReward");

// A record created less than a minute ago keeps the `update_time` it came with: at 59 seconds it's
// left alone, at 60 it's stamped.
void stampWelcome(WelcomeInfo& info, const WelcomeInfo*) {
    const engine::TimeSpan age = TimeHelper::GetDateDiffSpan(DateTime::now(), info.create_time);
    if (age >= engine::TimeSpan::fromMinutes(1)) info.update_time = DateTime::now();
}
AccountRecord<WelcomeInfo> welcomes("WelcomeInfoUser", {.prepare = stampWelcome});

// `Register` compares this stamp with today to decide whether to ask again, so it has to be the
// phone's time of storing, whatever the server sent.
AccountRecord<ShopUser> cards("ShopUserUserUser",
                              {.prepare = [](ShopUser& card, const ShopUser*) { card.update_time = DateTime::now(); }});

int today() { return DateTime::today().dayOfYear(); }

// On a new day this writes as well as reads: a fresh record with today's day replaces the old one,
// which zeroes `amount` and `play`. The vouchers are carried over, since they stay due until
// they're cashed in.
const DailyReward& todaysPackets() {
    DailyReward reward = DailyReward::Cache();
    if (reward.day == today()) return *packets.get();
    return packets.put({.day = today(), .vouchers = std::move(reward.vouchers)});
}

template <class Record>
void takeDevice(Record& record) {
    const DeviceBase device;
    record.device_id = device.id;
    record.device_name = device.name;
    record.device_model = device.model;
    record.device_type = device.type;
}

}  // namespace

DailyReward DailyReward::Cache() {
    const DailyReward* held = packets.get();
    return held ? *held : DailyReward();
}

// Each voucher is set to 0 as it's added, and the record is put back before the sum is returned:
// 1.5 and 2 give 3.5, and a second call gives 0. The zeroed entries stay in the list.
float DailyReward::GetDailyReward() {
    DailyReward reward = Cache();
    float sum = 0;
    for (float& voucher : reward.vouchers) sum += std::exchange(voucher, 0);
    packets.put(reward);
    return sum;
}

int DailyReward::GetPlay() { return todaysPackets().play; }
float DailyReward::GetAmount() { return todaysPackets().amount; }

void DailyReward::Add(float amount, int kind) {
    DailyReward reward = Cache();
    if (kind == salary) {
        // Salaries of one day add up, while the first of another day replaces the sum: with 3
        // held, adding 2 gives 5 on the same day but 2 on the next.
        reward.amount = reward.day == today() ? reward.amount + amount : amount;
        reward.day = today();
    } else {
        reward.play++;
        reward.vouchers.push_back(amount);
    }
    packets.put(reward);
}

WelcomeInfo::WelcomeInfo() { takeDevice(*this); }

// The play count sent is the one held on the phone, overwriting whatever the caller set.
void WelcomeInfo::Welcome(WelcomeInfo request, Callback<WelcomeInfo> callback) {
    request.play = DailyReward::Cache().play;
    const bool daily = request.action == DailyReward::salary;
    ask({.endpoint = Constant::Welcome, .signs = {{"ucode"}, {"mobile"}}}, engine::toTree(request),
        [daily, callback](const Answer& answer) {
            std::optional<WelcomeInfo> info = answer.as<WelcomeInfo>();
            if (!info) toast("网络出了点小状况：）");
            // The day is set before the record is stored, because `GetSalary` recognises today's
            // salary by it.
            if (info && daily) info->day = today();
            if (info && answer.accepted()) welcomes.put(*info);
            callback(info ? &*info : nullptr);
        });
}

const WelcomeInfo* WelcomeInfo::Data() { return welcomes.get(); }

float WelcomeInfo::GetSalary() {
    // Keeps a salary of 0 apart from one not taken: the first returns 0.00001, the second 0.
    // Callers should therefore test for above 0 and not show the value unrounded.
    constexpr float taken = 0.00001f;
    const WelcomeInfo* info = Data();
    return info && info->day == today() ? info->amount + taken : 0;
}

void PromoCode::SendPromoCode(std::string code, Callback<PromoCode> callback) {
    PromoCode request;
    request.promo = std::move(code);
    request.action = 1;
    exchange<PromoCode>({.endpoint = Constant::PromoCode, .signs = {{"ucode"}, {"dappid"}}, .authorized = false},
                        request, std::move(callback));
}

// Fills this object alone and stores nothing, so `Data` is unchanged and `Register` still asks the
// server.
void ShopUser::Init() {
    title = "切尔西靴";
    sub = "真皮潮流工装";
    price = "¥98 特价";
    url = Constant::BaseShop.address() + "kupola/public/pro_detail_t.aspx?pid=5503";
    pic = baseAddress(Base::pictures) + "day/p03.png";
}

const ShopUser* ShopUser::Data() { return cards.get(); }

// A card stored today is handed out at once, without a request. Otherwise the server is asked,
// with "0" in place of the user code when there is none. An accepted card is stored first, and the
// callback gets the stored one; a refused card is passed on but not kept, so the next call asks
// again.
void ShopUser::Register(Callback<ShopUser> callback) {
    const ShopUser* held = Data();
    if (held && held->update_time.dayOfYear() == today()) return callback(held);
    const std::string ucode = BaseUser::GetUCode();
    ask({.endpoint = Constant::ShopData, .method = "GET", .tail = ucode.empty() ? "0" : ucode}, {},
        [callback](const Answer& answer) {
            const std::optional<ShopUser> card = answer.as<ShopUser>();
            if (!card || !answer.accepted()) return callback(card ? &*card : nullptr);
            callback(&cards.put(*card));
        });
}

void ShopUser::GameOver(const ChallengeUser& challenge, Callback<ChallengeUser> callback) {
    ChallengeUser::GameOver(challenge, std::move(callback), "ShopUserUser");
}

Water::Water() { takeDevice(*this); }

void Water::TakeWater(const Water& request, Callback<Water> callback) {
    constexpr float quick = 10;
    exchange<Water>({.endpoint = Constant::WaterTask, .signs = {{"ucode"}, {"dappid"}}, .timeout = quick}, request,
                    [callback](const Water* answer) {
                        // The callback still runs after the message, with null, so the caller can
                        // end its waiting state.
                        if (!answer) toast("失败！");
                        callback(answer);
                    });
}

}  // namespace Tovani
