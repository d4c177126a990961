#pragma once

#include "platform/account/model_base.h"

namespace Tovani {

/// What lucky gems are traded for; sent by name.
enum class GemExchangeType {
    fishing,
    take,
    buyProps,
    gameRevive,
    revive,
    gemTrading,
    buyGold,
    upgrade,
    exchange,
    gift,
    shopOrder,
    buyHint
};

/// A trade of lucky gems.
struct Gems : ModelBase {
    int id = 0;
    int gem_type = 105;
    engine::Text name = "Gem";
    engine::Decimal amount, gold;
    int level = 0;
    int action = 1;
    engine::Text ex_type;
    engine::Text data = "out";
    engine::Decimal balance;  ///< the account's lucky gems: before the trade, and in the answer after it
    engine::Text note;
    std::int64_t create_date = 0;

    Gems();
    Gems(std::string dappid, engine::Decimal amount, GemExchangeType type);

    RECORD_OF(ModelBase, id, gem_type, name, amount, gold, level, action, ex_type, data, balance, note, create_date)

    /// The callback also gets a refused trade; only one with `error` 0 was done and is booked.
    static void Trade(const Gems& trade, Callback<Gems> callback);
};

enum class GoldExchangeType { none, reward, fishing, take, buyGoldCoins, spin, storage };

/// A trade of gold coins.
struct GoldCoins : ModelBase {
    int Id = 0;
    engine::Text dappId, activationCode, name;
    engine::Decimal number;
    int action = 0;
    engine::Text exchangeType, inOut, note;
    std::int64_t createDate = 0;
    engine::DateTime createTime;

    RECORD_OF(ModelBase, Id, dappId, activationCode, name, number, action, exchangeType, inOut, note, createDate,
              createTime)

    /// An accepted trade adds the number to the account's gold.
    static void Trading(std::string dappId, engine::Decimal number, GoldExchangeType type, int action,
                        Callback<GoldCoins> callback);
};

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
