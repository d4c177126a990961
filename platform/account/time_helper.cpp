/*
 * Converts between moments and numeric stamps, telling a stamp's unit from its count of digits,
 * and measures distances from now.
 */
#include "platform/account/time_helper.h"

#include <charconv>
#include <string>

namespace Tovani::TimeHelper {

constexpr double ticksPerSecond = engine::ticksPerSecond;

std::int64_t ConvertDateTimeToInt(engine::DateTime moment) {
    return static_cast<std::int64_t>(moment.unixSeconds() * 1000);
}

engine::DateTime ConvertStringToDateTime(std::string_view stamp) {
    std::int64_t number = 0;
    // Text that doesn't start with a number leaves 0, which gives the start of 1970.
    std::from_chars(stamp.data(), stamp.data() + stamp.size(), number);
    const double unit = stamp.size() == 10 ? 1 : stamp.size() == 13 ? 1000 : ticksPerSecond;
    return engine::DateTime::fromUnixSeconds(static_cast<double>(number) / unit);
}

engine::DateTime GetDateTimeFrom1970Ticks(std::int64_t stamp) {
    const std::size_t digits = std::to_string(stamp).size();
    if (digits == 13) stamp /= 1000;
    // One digit goes per round until 10 are left: 15 digits take five rounds, 10 or fewer none.
    for (std::size_t extra = digits; digits != 13 && extra > 10; extra--) stamp /= 10;
    return engine::DateTime::fromUnixSeconds(static_cast<double>(stamp));
}

int GetDateDiffHours(engine::DateTime begin) {
    // 59 minutes give 1, 60 give 2.
    return static_cast<int>(GetDateDiffSpan(begin, engine::DateTime::now()).totalHours()) + 1;
}

int DateDiffDay(std::int64_t stamp) {
    return static_cast<int>((engine::DateTime::now() - GetDateTimeFrom1970Ticks(stamp)).totalHours() / 24);
}

bool IsTime(std::int64_t stamp, double minutes) {
    // The distance has no sign, so a stamp slightly ahead of the clock passes too.
    return GetDateDiffSpan(GetDateTimeFrom1970Ticks(stamp), engine::DateTime::now()).totalMinutes() < minutes;
}

}  // namespace Tovani::TimeHelper
