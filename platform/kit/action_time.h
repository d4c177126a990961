#pragma once
#include <string>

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

}  // namespace Tovani::Game
