#include "server/core/clock.h"

#include <chrono>

namespace server {

engine::DateTime Clock::systemTime() {
    std::chrono::duration<double> time = std::chrono::system_clock::now().time_since_epoch();
    return engine::DateTime::fromUnixSeconds(time.count());
}

}  // namespace server
