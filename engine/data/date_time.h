#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

inline constexpr std::int64_t ticksPerSecond = 10'000'000;
inline constexpr std::int64_t ticksPerDay = 86'400 * ticksPerSecond;

// A length of time in ticks of 100 nanoseconds.
class TimeSpan {
public:
    constexpr TimeSpan() = default;
    explicit constexpr TimeSpan(std::int64_t ticks) : tickCount(ticks) {}
    static constexpr TimeSpan fromSeconds(double value) {
        return TimeSpan(static_cast<std::int64_t>(value * ticksPerSecond));
    }
    static constexpr TimeSpan fromMinutes(double value) { return fromSeconds(value * 60); }
    static constexpr TimeSpan fromHours(double value) { return fromSeconds(value * 3600); }
    static constexpr TimeSpan fromDays(double value) { return fromSeconds(value * 86400); }

    constexpr std::int64_t ticks() const { return tickCount; }
    constexpr double totalSeconds() const { return static_cast<double>(tickCount) / ticksPerSecond; }
    constexpr double totalMinutes() const { return totalSeconds() / 60; }
    constexpr double totalHours() const { return totalSeconds() / 3600; }
    constexpr double totalDays() const { return static_cast<double>(tickCount) / ticksPerDay; }

    // The parts of a clock that shows this span; negative spans have negative parts.
    constexpr int days() const { return static_cast<int>(tickCount / ticksPerDay); }
    constexpr int hours() const { return static_cast<int>(tickCount / (3600 * ticksPerSecond) % 24); }
    constexpr int minutes() const { return static_cast<int>(tickCount / (60 * ticksPerSecond) % 60); }
    constexpr int seconds() const { return static_cast<int>(tickCount / ticksPerSecond % 60); }
    constexpr int milliseconds() const { return static_cast<int>(tickCount / 10'000 % 1000); }

    constexpr TimeSpan absolute() const { return TimeSpan(tickCount < 0 ? -tickCount : tickCount); }
    constexpr TimeSpan operator-() const { return TimeSpan(-tickCount); }
    friend constexpr TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(a.tickCount + b.tickCount); }
    friend constexpr TimeSpan operator-(TimeSpan a, TimeSpan b) { return TimeSpan(a.tickCount - b.tickCount); }
    friend constexpr auto operator<=>(TimeSpan, TimeSpan) = default;

private:
    std::int64_t tickCount = 0;
};

// A moment as ticks of 100 nanoseconds since the start of year 1, as a clock on the wall shows it.
// Comparing and subtracting look at the ticks alone, never at the zone.
class DateTime {
public:
    enum class Zone { Unknown, Utc, Local };

    constexpr DateTime() = default;
    explicit constexpr DateTime(std::int64_t ticks, Zone zone = Zone::Unknown) : tickCount(ticks), ownZone(zone) {}
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Zone zone = Zone::Unknown);

    static DateTime now();  // local time, from the wall clock
    static DateTime utcNow();
    static DateTime today() { return now().date(); }
    static DateTime fromUnixSeconds(double seconds);  // as local time

    // ISO 8601: "2024-05-06T07:08:09.1234567", with "Z", with "+08:00" (turned to local time), or a day alone.
    static std::optional<DateTime> parse(std::string_view text);
    std::string toIso() const;
    // yyyy MM dd HH mm ss fff and anything else as it stands: format("yyyy-MM-dd HH:mm:ss").
    std::string format(std::string_view pattern) const;

    // One number for ticks and zone together, for stored values.
    std::int64_t toBinary() const;
    static DateTime fromBinary(std::int64_t packed);

    constexpr std::int64_t ticks() const { return tickCount; }
    int year() const;
    int month() const;
    int day() const;
    int dayOfYear() const;  // 1 to 366
    constexpr int hour() const { return timeOfDay().hours(); }
    constexpr int minute() const { return timeOfDay().minutes(); }
    constexpr int second() const { return timeOfDay().seconds(); }
    constexpr DateTime date() const { return DateTime(tickCount - tickCount % ticksPerDay, ownZone); }
    constexpr TimeSpan timeOfDay() const { return TimeSpan(tickCount % ticksPerDay); }

    DateTime toLocal() const;  // an unknown zone is taken for UTC
    DateTime toUtc() const;    // an unknown zone is taken for local time
    double unixSeconds() const;

    DateTime addSeconds(double value) const { return *this + TimeSpan::fromSeconds(value); }
    DateTime addMinutes(double value) const { return *this + TimeSpan::fromMinutes(value); }
    DateTime addHours(double value) const { return *this + TimeSpan::fromHours(value); }
    DateTime addDays(double value) const { return *this + TimeSpan::fromDays(value); }

    // Results outside the years 1 to 9999 stop at the nearest moment.
    friend DateTime operator+(DateTime moment, TimeSpan span);
    friend DateTime operator-(DateTime moment, TimeSpan span) { return moment + -span; }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return TimeSpan(a.tickCount - b.tickCount); }
    friend constexpr bool operator==(DateTime a, DateTime b) { return a.tickCount == b.tickCount; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.tickCount <=> b.tickCount; }

private:
    std::int64_t tickCount = 0;
    Zone ownZone = Zone::Unknown;
};

}  // namespace engine
