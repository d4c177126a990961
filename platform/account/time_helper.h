#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/data/date_time.h"

namespace Tovani {

inline constexpr int fastClock = 5;  ///< minutes that the phone's may be ahead of the servers'

}  // namespace Tovani

/// Stamps count from 1970 in seconds (10 digits) or milliseconds (13 digits).
namespace Tovani::TimeHelper {

/// The time between two moments, whichever comes first.
inline engine::TimeSpan GetDateDiffSpan(engine::DateTime begin, engine::DateTime end) {
    return (end - begin).absolute();
}

std::int64_t ConvertDateTimeToInt(engine::DateTime moment);  ///< in milliseconds
inline std::int64_t getTimeStamp() { return ConvertDateTimeToInt(engine::DateTime::now()); }
/// The stamp's first digits: 10 are seconds, 8 change every 100 seconds.
inline std::string GetTimeStamp(engine::DateTime moment, std::size_t length) {
    return std::to_string(ConvertDateTimeToInt(moment)).substr(0, length);
}

/// Anything but 10 or 13 digits is read as ticks.
engine::DateTime ConvertStringToDateTime(std::string_view stamp);
/// Longer stamps than 13 digits are cut to seconds.
engine::DateTime GetDateTimeFrom1970Ticks(std::int64_t stamp);

int GetDateDiffHours(engine::DateTime begin);     ///< which hour since then this is, from 1
int DateDiffDay(std::int64_t stamp);              ///< whole days since then
bool IsTime(std::int64_t stamp, double minutes);  ///< nearer to now than that
inline bool IsTime(std::string_view stamp) { return stamp == GetTimeStamp(engine::DateTime::now(), 8); }

inline std::string FormatTime(engine::DateTime moment) { return moment.format("yyyy-MM-dd HH:mm:ss"); }
inline std::string GetFormatTime(engine::DateTime day = engine::DateTime::now()) { return day.format("yyyy-MM-dd"); }
inline std::string FormatTimeStamp(std::int64_t stamp) { return FormatTime(GetDateTimeFrom1970Ticks(stamp)); }
inline std::string FormatTimeStampShort(std::int64_t stamp) { return GetFormatTime(GetDateTimeFrom1970Ticks(stamp)); }
inline std::string FormatTimeStampShort2(std::int64_t ticks) { return FormatTime(engine::DateTime(ticks)); }
inline std::string FormatTimeStampShort3(engine::DateTime moment) { return "开始:" + moment.format("yyyy/MM/dd HH"); }

}  // namespace Tovani::TimeHelper

namespace Tovani::utc {

inline int ConvertDateTimeInt(engine::DateTime moment) { return static_cast<int>(moment.unixSeconds()); }
/// Eight hours on, as the servers' clocks are.
inline engine::DateTime ConvertIntDatetime(int seconds) {
    return engine::DateTime::fromUnixSeconds(seconds).addHours(8);
}

}  // namespace Tovani::utc
