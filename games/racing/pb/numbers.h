#pragma once
#include <algorithm>
#include <limits>
#include <string>

namespace Tovani::Game::Racing::PB {

/// Damage, hit points, score and money stop at the largest int.
inline int saturated(double value) {
    return static_cast<int>(std::min<double>(value, std::numeric_limits<int>::max()));
}

std::string GetMoneyString(int num);  ///< also for scores: "999", "1.23k", "12.3m"
std::string GetHpString(int hp);      ///< cut, not rounded: "1.05K", "123M"

}  // namespace Tovani::Game::Racing::PB
