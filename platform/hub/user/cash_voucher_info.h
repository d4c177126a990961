#pragma once

#include "engine/data/record.h"

namespace Tovani {

/// What a gift box holds. An older record than the others, hence its spelling.
struct CashVoucherInfo {
    int error = 0;
    engine::Text errorReason, mobile;
    int Id = 0;
    engine::Text hash, activationCode, dappId;
    int level = 0, bestLevel = 0, preBestLevel = 0, play = 0;
    engine::Decimal goldCoins;
    engine::Text deviceType, sign;
    int action = 0;  ///< from 1 on, the box opens at once
    int totalCompleted = 0, total = 0;
    bool completed = false;
    engine::Decimal gainDot, gainMoney, gainedDot, gainedMoney;
    engine::Decimal baseMoney, baseDot;  ///< what the box shows
    engine::Decimal luckyValue;

    RECORD(error, errorReason, mobile, Id, hash, activationCode, dappId, level, bestLevel, preBestLevel, play,
           goldCoins, deviceType, sign, action, totalCompleted, total, completed, gainDot, gainMoney, gainedDot,
           gainedMoney, baseMoney, baseDot, luckyValue)
};

}  // namespace Tovani
