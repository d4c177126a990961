/*
 * Gives the time in one of three modes: read anew at each call, held since the last refresh(), or
 * held by set() until followSystem() ends it.
 */
#include "engine/data/wall_clock.h"

#include <chrono>

namespace engine {

namespace {

DateTime systemUtcNow() {
    const auto since = std::chrono::system_clock::now().time_since_epoch();
    const auto nanoseconds = std::chrono::duration_cast<std::chrono::nanoseconds>(since).count();
    // TimeSpan is given steps of 100 nanoseconds, hence the division.
    return DateTime(1970, 1, 1, 0, 0, 0, DateTime::Zone::Utc) + TimeSpan(nanoseconds / 100);
}

}  // namespace

DateTime WallClock::utcNow() const { return mode == Mode::Live ? systemUtcNow() : utc; }

void WallClock::refresh() {
    // Without this the next frame would overwrite a moment that was set.
    if (mode == Mode::Set) return;
    mode = Mode::Frame;
    utc = systemUtcNow();
}

void WallClock::set(DateTime moment) {
    mode = Mode::Set;
    utc = moment.toUtc();
}

void WallClock::followSystem() { mode = Mode::Live; }

WallClock& wallClock() {
    static WallClock clock;
    return clock;
}

}  // namespace engine
