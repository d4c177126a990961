#pragma once
#include <functional>
#include <string>

#include "engine/ui/label.h"

namespace Tovani::Game {

/// Seconds since 1970 by the clock on the wall.
double getCurrentTime();

/// Something that may happen once in a period, such as a daily gift. Its last time is kept in the settings.
struct ActionTime {
    std::string action;

    double get() const;  ///< 0: never
    void set(double time = getCurrentTime()) const;
    double delta() const;  ///< seconds since then; 0 when never
    /// Without a last time and `availableFirstTime`, the first period begins now.
    bool isAvailable(int period, bool availableFirstTime = true) const;
};

enum class ClockForm { shortMinutes, minutes, hours };  ///< "4:05", "04:05", "00:04:05"
std::string clockText(double seconds, ClockForm form = ClockForm::shortMinutes);

/// 999, then "1.2K", "3.4M", "5.6B".
std::string trimNumberText(double value);

}  // namespace Tovani::Game
