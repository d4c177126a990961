#pragma once

#include <atomic>

#include "engine/data/date_time.h"

namespace server {

// The server's wall clock in local time. It can be set, so that tomorrow can be tried today.
class Clock {
public:
    engine::DateTime now() const { return base() + engine::TimeSpan(shift); }
    void set(engine::DateTime time) { shift = (time - base()).ticks(); }
    void reset() { shift = 0; }
    void stop() { stopped = true; }  // from now on it moves only when it is set

    std::string text() const { return now().format("yyyy-MM-ddTHH:mm:ss"); }
    // The calendar day, as a number that grows by one a day.
    int day() const { return static_cast<int>(now().ticks() / engine::ticksPerDay); }

private:
    engine::DateTime base() const;

    std::atomic<bool> stopped = false;
    std::atomic<std::int64_t> shift = 0;
};

}  // namespace server
