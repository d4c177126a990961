#pragma once

#include <functional>

#include "platform/account/cached_record.h"

namespace Tovani {

/// When the account's record was asked for. It may know of the trades that were under way since, or not.
struct AskedAt {
    static inline int trades = 0;  ///< begun and ended

    engine::DateTime time = engine::DateTime::now();
    int after = trades;
};

/// The signed-in player's account. There is one, in memory and in the settings; every change is saved at once.
struct BaseUser {
    using Decimal = engine::Decimal;
    using Text = engine::Text;
    /// Gets nothing when no usable answer came.
    using Callback = std::function<void(const BaseUser* account)>;

    Text avatar;
    Text pwd;  ///< a field of the servers; the app keeps no password
    int sex = 0;
    engine::DateTime age;
    Text nick_name;
    Text promo;   ///< own invitation code
    Text parent;  ///< the code that the account is bound to
    int armour = 0;
    int vip = 0;
    std::int64_t vip_expire = 0;
    float pay = 0;
    Decimal gem, gold, dot, cash, cash_voucher, water;
    Decimal pre_gem, pre_gold, pre_dot, pre_cash, pre_cash_voucher, pre_water;
    Text data;
    int day = 0;  ///< of the year, to which `day_water` belongs
    Decimal day_water, max_water;
    int play = 0;
    float glove_pri = 0;  ///< price set by the server, when above 0
    int glove = 0;        ///< bought
    float gloves = 0;     ///< energy left
    int npk = 0, npk_big = 0;
    Text ver, token;
    int error = 0;
    Text reason, sign;
    std::int64_t uid = 0;
    Text ucode, mobile, acode, dappid;
    float lv = 0, lv_exp = 0, exp = 0, iq = 0, eq = 0, atk = 0, def = 0, str = 0, hp = 0, luk = 0;
    float hi = 0, chr = 0, spd = 0, inf = 0, agi = 0, mp = 0, pa = 0, ler = 0, wil = 0, inte = 0;
    std::int64_t hp_expire = 0;
    engine::DateTime update_time;

    RECORD(avatar, pwd, sex, age, nick_name, promo, parent, armour, vip, vip_expire, pay, gem, gold, dot, cash,
           cash_voucher, water, pre_gem, pre_gold, pre_dot, pre_cash, pre_cash_voucher, pre_water, data, day, day_water,
           max_water, play, glove_pri, glove, gloves, npk, npk_big, ver, token, error, reason, sign, uid, ucode, mobile,
           acode, dappid, lv, lv_exp, exp, iq, eq, atk, def, str, hp, luk, hi, chr, spd, inf, agi, mp, pa, ler, wil,
           inte, hp_expire, update_time)

    static BaseUser* User();                            ///< null when nobody is signed in
    static bool IsSignedIn();                           ///< and with a token that no server has refused
    static void RefuseToken(const std::string& token);  ///< tells the player once, if it is still theirs

    /// Takes an answer of the account's servers. One without a user code changes nothing.
    /// Another player's account drops everything that belonged to the old one.
    static void createUser(BaseUser account, const AskedAt& asked = {});
    static void UpdateUser();  ///< saves the account

    // Without an account these give an empty text or 0.
    static std::string GetActivation();
    static std::string GetMobile();
    static std::string GetUCode();
    static std::string GetNickName();
    static std::string GetAvatar();
    static std::string GetAccessToken();  ///< "null" when there is none
    static std::int64_t GetUID();
    static int GetVip();
    static int GetSale() { return 0; }  ///< the sale level; no account has one
    static float GetHP();               ///< the energy factor of rewards
    static float GetLuckyValue();
    static float GetVersion();
    static Decimal GetLuckyGems();
    static Decimal GetGoldCoins();
    static Decimal GetCashVoucher();
    static Decimal GetWater();
    static Decimal GetDots();
    static float GetGloves();
    static int GetGlovesUsed();  ///< -1 without an account
    static float GetGlovePrice();
    static std::string_view GetClasses();  ///< rank title
    static Decimal GetDayWater();          ///< won today

    // Without an account these do nothing.
    static void UpdateGems(Decimal amount, bool init = false);  ///< adds or, with `init`, replaces; never below 0
    static void UpdateCashVoucher(Decimal amount, bool init = false);
    static void UpdateGoldCoins(Decimal amount);  ///< adds
    static void UpdateDots(Decimal amount);       ///< adds
    static void SetWater(Decimal amount);         ///< adds
    static void UpdateWater(Decimal amount);      ///< replaces
    static void SetPromo(std::string code);
    static void SetGloves(float energy);
    static void SetGlovesUsed(int bought);
    static void SetDayWater(Decimal amount);  ///< adds to what was won today

    static int IsNewUser();
    static void SetIsNewUser(int step);

    static void Login(const std::string& mobile, const std::string& pwd, Callback callback);
    static void LoginRegister(const std::string& mobile, const std::string& pwd, const std::string& nick_name,
                              const std::string& verify_code, Callback callback);
    /// The account as the servers have it, asked for at most once a minute.
    static void GetUserData(Callback callback);
    static void Refresh(Callback callback, float timeout = 30);  ///< asks at once
};

}  // namespace Tovani
