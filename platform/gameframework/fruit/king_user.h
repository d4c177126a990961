#pragma once

#include "platform/account/model_base.h"

namespace Tovani {

/// The farm's king. Players become king in a game of their own; the servers tell who it is.
struct KingUser : ModelBase {
    engine::Text no;
    float score = 0;  ///< assassins caught
    engine::Text name;
    std::int64_t start_time = 0, end_time = 0;  ///< in ticks
    engine::Text pic;
    float total_money = 0;
    float money = 0;  ///< income a second
    float cost = 0, tribute = 0;
    int tribute_amount = 0;
    float tax = 0, pay = 0, earn = 0;
    std::int64_t throne_time = 0;
    float prestige = 0;  ///< for each assassin
    bool finished = false;
    engine::Text era;
    int annal = 0, action = 0;
    engine::Text notice, prev_king_ucode, next_king_ucode;
    bool active = false;
    float total_pay = 0;
    engine::DateTime update_time, create_time;
    RECORD_OF(ModelBase, no, score, name, start_time, end_time, pic, total_money, money, cost, tribute, tribute_amount,
              tax, pay, earn, throne_time, prestige, finished, era, annal, action, notice, prev_king_ucode,
              next_king_ucode, active, total_pay, update_time, create_time)

    KingUser();

    static constexpr float usualIncome = 0.00011574f;  ///< a second, where `money` says none

    using Callback = Tovani::Callback<KingUser>;

    static const KingUser* Data();
    static std::string KingName();  ///< empty while no king is known
    static bool IsPlayer();         ///< the signed-in player reigns
    /// The king's income up to now; it grows with every second. 0 while no king is known.
    static double GetMoney();

    /// Asks who is king. Without a usable answer the callback gets the one known before, if any.
    static void GetKing(Callback callback);
    /// Renames the era of the player's reign. A refused or failed change leaves the old name.
    static void UpdateKingEra(std::string era, Callback callback);
};

/// All kings, the present one first.
struct AllKings {
    engine::DateTime time;
    std::vector<KingUser> data;
    RECORD(time, data)

    static void GetAllKing(Callback<AllKings> callback);
};

}  // namespace Tovani
