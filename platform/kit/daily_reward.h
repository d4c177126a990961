#pragma once
#include <string>

#include "engine/data/date_time.h"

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

}  // namespace Tovani::Game
