#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/concat.h"

namespace engine {

enum class LogLevel { Info, Warning, Error };

// One plain line on the standard error stream. May be called from any thread.
void logLine(LogLevel level, std::string_view line);

template <class... Parts>
void logInfo(const Parts&... parts) {
    logLine(LogLevel::Info, concat(parts...));
}
template <class... Parts>
void logWarning(const Parts&... parts) {
    logLine(LogLevel::Warning, concat(parts...));
}
template <class... Parts>
void logError(const Parts&... parts) {
    logLine(LogLevel::Error, concat(parts...));
}

// Errors logged since the process started.
int logErrorCount();

// Hears every line in place of the standard error stream; an empty hook gives the stream back.
using LogHook = std::function<void(LogLevel, std::string_view)>;
void setLogHook(LogHook hook);

}  // namespace engine
