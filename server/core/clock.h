#pragma once

#include <atomic>

#include "engine/data/date_time.h"

namespace server {

// The server's wall clock in local time. It can be set, so that tomorrow can be tried today.
class Clock {
public:
    engine::DateTime now() const { return systemTime() + engine::TimeSpan(m_shift); }
    void set(engine::DateTime time) { m_shift = (time - systemTime()).ticks(); }
    void reset() { m_shift = 0; }

    std::string text() const { return now().format("yyyy-MM-ddTHH:mm:ss"); }
    // The calendar day, as a number that grows by one a day.
    int day() const { return static_cast<int>(now().ticks() / engine::ticksPerDay); }

private:
    static engine::DateTime systemTime();

    std::atomic<std::int64_t> m_shift = 0;
};

}  // namespace server
