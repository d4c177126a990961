#pragma once

#include "platform/account/model_base.h"

namespace Tovani {

/// Super points that the servers hold ready for the player.
struct TovaniToken : ModelBase {
    int id = 0;
    engine::Text exchange_type;
    engine::Decimal gold_coins, gain_dot;
    engine::Text note;
    engine::Decimal balance;
    engine::DateTime createTime;

    TovaniToken() { dappid = "main"; }
    RECORD_OF(ModelBase, id, exchange_type, gold_coins, gain_dot, note, balance, createTime)

    static void GetTovaniBonus(Callback<TovaniToken> callback);
    static void TakeTovaniBonus(const TovaniToken& token, Callback<TovaniToken> callback);
};

}  // namespace Tovani
