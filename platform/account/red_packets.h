#pragma once
#include <vector>

#include "platform/account/model_base.h"

/// Days are told by the day of the year.
namespace Tovani {

/// Red packets opened on this phone.
struct DailyReward {
    int day = 0;       ///< of `amount`
    float amount = 0;  ///< the day's salary
    int play = 0;      ///< packets but salaries
    std::vector<float> vouchers;
    RECORD(day, amount, play, vouchers)

    static constexpr int salary = 2;
    static void Add(float amount, int kind);
    static DailyReward Cache();
    static float GetDailyReward();  ///< cashes the vouchers in: their sum, once
    // Today's; a new day begins both at 0.
    static int GetPlay();
    static float GetAmount();
};

/// The welcome packet, or with `action` 2 the day's salary.
struct WelcomeInfo : ModelBase {
    int id = 0;
    engine::Text data;
    int play = 0, level = 0, vip = 0, action = 0, day = 0;
    float amount = 0;  ///< the salary
    engine::Decimal cash_voucher;
    engine::Text device_id, device_name, device_model, device_type;
    float daily_reward = 0;  ///< the welcome packet's money
    engine::Text message, slogan;
    engine::DateTime create_time, update_time;

    WelcomeInfo();
    RECORD_OF(ModelBase, id, data, play, level, vip, action, day, amount, cash_voucher, device_id, device_name,
              device_model, device_type, daily_reward, message, slogan, create_time, update_time)

    static void Welcome(WelcomeInfo request, Callback<WelcomeInfo> callback);
    static const WelcomeInfo* Data();
    /// Above 0 when today's salary was taken, even one of nothing.
    static float GetSalary();
};

}  // namespace Tovani
