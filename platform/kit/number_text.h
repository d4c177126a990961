#pragma once
#include <string>

namespace Tovani::Game {

enum class ClockForm { shortMinutes, minutes, hours };  ///< "4:05", "04:05", "00:04:05"
std::string clockText(double seconds, ClockForm form = ClockForm::shortMinutes);

/// 999, then "1.2K", "3.4M", "5.6B".
std::string trimNumberText(double value);

/// At most seven significant digits: 0.1f + 0.2f is "0.3".
std::string floatText(float value);

}  // namespace Tovani::Game
