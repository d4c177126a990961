#pragma once

#include "platform/account/model_base.h"

namespace Tovani {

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

}  // namespace Tovani
