/*
 * Gives the time that the shift is added to: the system's, or a fixed moment once stopped.
 */
#include "server/core/clock.h"

#include <chrono>

namespace server {

engine::DateTime Clock::base() const {
    std::chrono::duration<double> time = std::chrono::system_clock::now().time_since_epoch();
    return engine::DateTime::fromUnixSeconds(stopped ? 1.8e9 : time.count());
}

}  // namespace server
