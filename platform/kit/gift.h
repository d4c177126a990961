#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/daily_reward.h"

/// Gifts of a game's own coins. One that comes every few hours is a small button of the start panel:
///
///     ways() { return {giftWay(shell, {"SS_NEXT_REWARD_TIME"}, addCoins)}; }
namespace Tovani::Game {

using AddCoins = std::function<void(int amount)>;

/// A panel whose gift box shakes, bursts and counts the coins up; then it calls `addCoins`, once. It can't be closed
/// before it is through.
void openReward(Shell& shell, int rewardValue, AddCoins addCoins);

/// Opens the reward when it is due, and else tells how long it takes.
look::Panel::Choice giftWay(Shell& shell, DailyRewardController daily, AddCoins addCoins);

}  // namespace Tovani::Game
