#pragma once

#include <vector>

#include "platform/account/model_base.h"

/// Days are told by the day of the year.
namespace Tovani {

struct ChallengeUser;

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

/// Binds an invitation code to the account.
struct PromoCode : ModelBase {
    engine::Text promo;
    int action = 0;
    RECORD_OF(ModelBase, promo, action)

    static void SendPromoCode(std::string code, Callback<PromoCode> callback);
};

/// The featured product of the shop.
struct ShopUser : ModelBase {
    engine::Text title, sub, pic, price, url;
    engine::DateTime update_time;
    RECORD_OF(ModelBase, title, sub, pic, price, url, update_time)

    void Init();  ///< the card that's shown until the server has sent one
    static const ShopUser* Data();
    /// Asks the server once a day.
    static void Register(Callback<ShopUser> callback);
    /// Reports a challenge's result in the card's name.
    static void GameOver(const ChallengeUser& challenge, Callback<ChallengeUser> callback);
};

/// Water for a daily task.
struct Water : ModelBase {
    int amount = 0, total_amount = 0, type = 0, action = 0, level = 0, vip = 0;
    engine::Text device_id, device_name, device_model, device_type;
    engine::Decimal water;  ///< the account's new balance
    Water();
    RECORD_OF(ModelBase, amount, total_amount, type, action, level, vip, device_id, device_name, device_model,
              device_type, water)

    static void TakeWater(const Water& request, Callback<Water> callback);
};

}  // namespace Tovani
