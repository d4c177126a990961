/*
 * Forks a child that runs the measurement with its log silenced and sends the one double back
 * through a pipe.
 */
#include "app/bench/apart.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <cstdio>

#include "engine/core/log.h"

namespace app {

double measureApart(const std::function<double()>& measure) {
    int ends[2];
    if (pipe(ends) != 0) return INFINITY;
    std::fflush(stdout);
    const pid_t child = fork();
    double value = INFINITY;
    if (child == 0) {
        engine::setLogHook([](engine::LogLevel, std::string_view) {});
        value = measure();
        _exit(write(ends[1], &value, sizeof value) < 0);
    }
    // The parent must drop its writing end first, or its read would never end after a child that
    // died.
    close(ends[1]);
    if (read(ends[0], &value, sizeof value) != sizeof value) value = INFINITY;
    close(ends[0]);
    waitpid(child, nullptr, 0);
    return value;
}

}  // namespace app
