#pragma once
#include "engine/data/date_time.h"
#include "platform/gameframework/shell.h"

/// Gifts of a game's own coins. One that comes every few hours is a small button of the start panel:
///
///     ways() { return {giftWay(shell, {"SS_NEXT_REWARD_TIME"}, addCoins)}; }
namespace Tovani::Game {

void StoreTime(std::string_view key, engine::DateTime time);  ///< saved at once
engine::DateTime GetTime(std::string_view key, engine::DateTime otherwise);

/// A reward that is due at once, and then again after each interval.
struct DailyRewardController {
    std::string key;  ///< of the next time in the settings
    engine::TimeSpan rewardInterval = engine::TimeSpan::fromHours(6);
    int minRewardValue = 20, maxRewardValue = 50;

    engine::DateTime NextRewardTime() const { return GetTime(key, engine::DateTime::now()); }
    engine::TimeSpan TimeUntilReward() const;
    bool CanRewardNow() const { return TimeUntilReward() <= engine::TimeSpan(); }
    int GetRandomReward() const;
    void ResetNextRewardTime() const { StoreTime(key, engine::DateTime::now() + rewardInterval); }
};

using AddCoins = std::function<void(int amount)>;

/// A panel whose gift box shakes, bursts and counts the coins up; then it calls `addCoins`, once. It can't be closed
/// before it is through.
void openReward(Shell& shell, int rewardValue, AddCoins addCoins);

/// Opens the reward when it is due, and else tells how long it takes.
look::Panel::Choice giftWay(Shell& shell, DailyRewardController daily, AddCoins addCoins);

}  // namespace Tovani::Game
