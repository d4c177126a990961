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

/// A label that counts seconds of game time, up or down.
class TimerText : public engine::Label {
public:
    TimerText(engine::TextStyle style, float timeValue, bool countUp = false, ClockForm form = ClockForm::minutes)
        : Label({}, style), timeValue(timeValue), countUp(countUp), form(form) {}
    float timeValue;
    bool countUp;
    ClockForm form;
    std::function<void()> onCountDownComplete;
    void update() override;
};

/// A label with the time left until an action is available again.
class ClockText : public engine::Label {
public:
    ClockText(engine::TextStyle style, ActionTime action, int duration, std::string contentWhenComplete)
        : Label({}, style),
          action(std::move(action)),
          duration(duration),
          contentWhenComplete(std::move(contentWhenComplete)) {}
    ActionTime action;
    int duration;
    std::string contentWhenComplete;
    bool availableFirstTime = true;
    std::function<void()> onClockComplete;
    void update() override;

private:
    bool waiting = false;
};

}  // namespace Tovani::Game
