#pragma once

#include <cstdint>
#include <string_view>

#include "engine/data/date_time.h"

/// Stamps count from 1970 in seconds (10 digits) or milliseconds (13 digits).
namespace Tovani::TimeHelper {

/// The time between two moments, whichever comes first.
inline engine::TimeSpan GetDateDiffSpan(engine::DateTime begin, engine::DateTime end) {
    return (end - begin).absolute();
}

std::int64_t ConvertDateTimeToInt(engine::DateTime moment);  ///< in milliseconds
inline std::int64_t getTimeStamp() { return ConvertDateTimeToInt(engine::DateTime::now()); }

/// Anything but 10 or 13 digits is read as ticks.
engine::DateTime ConvertStringToDateTime(std::string_view stamp);
/// Longer stamps than 13 digits are cut to seconds.
engine::DateTime GetDateTimeFrom1970Ticks(std::int64_t stamp);

}  // namespace Tovani::TimeHelper
