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

    // Not sent: what the account's books have to know.
    engine::Decimal earns;  ///< when the trade brings gems, though it's sent as if they were spent
    std::string served;     ///< what the servers hand over or take away themselves, named alike in a second try

    Gems() = default;
    Gems(std::string dappid, engine::Decimal amount, GemExchangeType type);

    RECORD_OF(ModelBase, id, gem_type, name, amount, gold, level, action, ex_type, data, balance, note, create_date)

    /// The callback also gets a refused trade; only one with `error` 0 was done and is booked. One that is still being
    /// looked up is refused with `beingLookedUp`.
    static void Trade(const Gems& trade, Callback<Gems> callback);
};

}  // namespace Tovani
