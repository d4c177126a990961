/*
 * Sends each log line to the hook if one is set, else to stderr, under one mutex that also guards
 * the hook; errors are counted apart in an atomic.
 */
#include "engine/core/log.h"

#include <atomic>
#include <cstdio>
#include <mutex>

namespace engine {

namespace {

std::atomic<int> errorCount = 0;

struct Sink {
    std::mutex mutex;
    LogHook hook;
};

// Never destroyed: threads may still log while the process ends.
Sink& sink() {
    static Sink& instance = *new Sink;
    return instance;
}

}  // namespace

void logLine(LogLevel level, std::string_view line) {
    if (level == LogLevel::Error) ++errorCount;
    // Held while the hook runs, so the hook must not log or set a hook itself: the mutex isn't
    // recursive.
    std::lock_guard lock(sink().mutex);
    if (sink().hook) {
        sink().hook(level, line);
        return;
    }
    const char* mark = level == LogLevel::Error ? "error: " : level == LogLevel::Warning ? "warning: " : "";
    std::fprintf(stderr, "%s%.*s\n", mark, static_cast<int>(line.size()), line.data());
}

int logErrorCount() { return errorCount; }

void setLogHook(LogHook hook) {
    std::lock_guard lock(sink().mutex);
    sink().hook = std::move(hook);
}

}  // namespace engine
