/*
 * Keeps a moment as a count of ticks from the start of year 1 together with a zone, and turns it
 * into calendar fields, text and a packed 64-bit number. The fields are worked out from the ticks
 * at each call. Sums and zone changes pass through clamped, which holds them within years 1 to
 * 9999. The C library supplies the local offset: localOffsetOfUtc asks it for UTC ticks,
 * localOffsetOfLocal for wall-clock fields.
 */
#include "engine/data/date_time.h"

#include <algorithm>
#include <chrono>
#include <ctime>

#include "engine/core/concat.h"
#include "engine/data/wall_clock.h"

namespace engine {

namespace {

using std::chrono::sys_days;
using std::chrono::year_month_day;

// Days from January 1 of year 1, where ticks start, to January 1, 1970.
constexpr std::int64_t unixEpochTicks = 719'162 * ticksPerDay;
// The last tick of December 31, 9999.
constexpr std::int64_t lastTicks = 3'652'059 * ticksPerDay - 1;

year_month_day calendar(std::int64_t ticks) {
    return sys_days(std::chrono::days(ticks / ticksPerDay - unixEpochTicks / ticksPerDay));
}

DateTime clamped(std::int64_t ticks, DateTime::Zone zone) {
    return DateTime(std::clamp<std::int64_t>(ticks, 0, lastTicks), zone);
}

// Dividing before subtracting rounds down before 1970 too: half a second before the epoch gives
// -1, not 0.
std::int64_t wholeUnixSeconds(std::int64_t ticks) { return ticks / ticksPerSecond - unixEpochTicks / ticksPerSecond; }

std::int64_t localOffsetOfUtc(std::int64_t utcTicks) {
    const std::time_t seconds = wholeUnixSeconds(utcTicks);
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return parts.tm_gmtoff * ticksPerSecond;
}

std::int64_t localOffsetOfLocal(const DateTime& local) {
    std::tm parts{};
    parts.tm_year = local.year() - 1900;
    parts.tm_mon = local.month() - 1;
    parts.tm_mday = local.day();
    parts.tm_hour = local.hour();
    parts.tm_min = local.minute();
    parts.tm_sec = local.second();
    // Lets mktime decide whether summer time applies on that date; the call also fills in
    // tm_gmtoff.
    parts.tm_isdst = -1;
    std::mktime(&parts);
    return parts.tm_gmtoff * ticksPerSecond;
}

// Reads fixed runs of digits and marks from the front of a text.
struct Cursor {
    std::string_view text;
    // Once false it stays false, so a caller may read a whole run of fields and test it at the
    // end.
    bool good = true;

    bool accept(char mark) {
        if (!text.starts_with(mark)) return false;
        text.remove_prefix(1);
        return true;
    }
    // accept stands first so that the mark is consumed even after an earlier failure.
    void expect(char mark) { good = accept(mark) && good; }
    int digits(std::size_t count) {
        int value = 0;
        for (std::size_t i = 0; i < count; ++i) {
            if (text.empty() || text[0] < '0' || text[0] > '9') {
                good = false;
                return 0;
            }
            value = value * 10 + (text[0] - '0');
            text.remove_prefix(1);
        }
        return value;
    }
};

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Zone zone) {
    // A day past the month's end runs on into the next month: February 30, 2023 becomes March 2.
    // The month must be 1 to 12.
    const sys_days days =
        year_month_day(std::chrono::year(year), std::chrono::month(unsigned(month)), std::chrono::day(unsigned(day)));
    const std::int64_t seconds = hour * 3600 + minute * 60 + second;
    *this = clamped(unixEpochTicks + days.time_since_epoch().count() * ticksPerDay + seconds * ticksPerSecond, zone);
}

DateTime DateTime::now() { return utcNow().toLocal(); }
DateTime DateTime::utcNow() { return wallClock().utcNow(); }

DateTime DateTime::fromUnixSeconds(double seconds) {
    return (DateTime(unixEpochTicks, Zone::Utc) + TimeSpan::fromSeconds(seconds)).toLocal();
}

double DateTime::unixSeconds() const { return TimeSpan(toUtc().tickCount - unixEpochTicks).totalSeconds(); }

std::optional<DateTime> DateTime::parse(std::string_view text) {
    Cursor at{text};
    const int year = at.digits(4);
    at.expect('-');
    const int month = at.digits(2);
    at.expect('-');
    const int day = at.digits(2);
    int hour = 0, minute = 0, second = 0;
    std::int64_t fraction = 0;
    if (at.accept('T') || at.accept(' ')) {
        hour = at.digits(2);
        at.expect(':');
        minute = at.digits(2);
        if (at.accept(':')) second = at.digits(2);
        if (at.accept('.')) {
            fraction = at.digits(1) * (ticksPerSecond / 10);
            // Each further digit counts a tenth of the one before; once unit has reached 0, more
            // digits are read but add nothing.
            for (std::int64_t unit = ticksPerSecond / 100; !at.text.empty() && at.text[0] >= '0' && at.text[0] <= '9';
                 unit /= 10) {
                fraction += at.digits(1) * unit;
            }
        }
    }
    const year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)),
                              std::chrono::day(unsigned(day))};
    // Checked before the constructor, which would carry February 30 over rather than refuse it.
    // Year 0 lies before the first tick.
    if (!at.good || year == 0 || !date.ok() || hour > 23 || minute > 59 || second > 59) return {};

    DateTime result(year, month, day, hour, minute, second);
    result.tickCount += fraction;
    if (at.accept('Z')) {
        result.ownZone = Zone::Utc;
    } else if (at.text.starts_with('+') || at.text.starts_with('-')) {
        // An offset says how far the text is ahead of UTC, so it is subtracted: 12:00+02:00 is
        // 10:00 UTC, which is then turned into this machine's local time.
        const int sign = at.accept('+') ? 1 : -1;
        at.accept('-');
        const int hours = at.digits(2);
        at.accept(':');
        const int minutes = at.digits(2);
        result = clamped(result.tickCount - sign * (hours * 60 + minutes) * 60 * ticksPerSecond, Zone::Utc).toLocal();
    }
    // Tested again because the digits of the offset may have failed; text left over also refuses
    // the whole.
    if (!at.good || !at.text.empty()) return {};
    return result;
}

std::string DateTime::toIso() const {
    std::string text = format("yyyy-MM-ddTHH:mm:ss");
    if (const std::int64_t fraction = tickCount % ticksPerSecond) {
        // Seven digits less the trailing zeros: 2500000 ticks give ".25". As the fraction isn't 0,
        // a digit stays after the point.
        text += '.' + padded(fraction, 7);
        text.erase(text.find_last_not_of('0') + 1);
    }
    if (ownZone == Zone::Utc) text += 'Z';
    if (ownZone == Zone::Local) {
        const std::int64_t minutes = localOffsetOfLocal(*this) / (60 * ticksPerSecond);
        // Hours and minutes are split from the size, with the sign put in front: -210 minutes
        // becomes "-03:30".
        const std::int64_t size = minutes < 0 ? -minutes : minutes;
        text += (minutes < 0 ? "-" : "+") + padded(size / 60, 2) + ":" + padded(size % 60, 2);
    }
    return text;
}

std::string DateTime::format(std::string_view pattern) const {
    std::string out;
    for (std::size_t at = 0; at < pattern.size();) {
        // A run of one letter is one field, and its length is the least number of digits: HH at 7
        // o'clock gives "07". Characters without a case are copied.
        const std::size_t end = std::min(pattern.find_first_not_of(pattern[at], at), pattern.size());
        const int length = int(end - at);
        switch (pattern[at]) {
            case 'y': out += padded(length == 2 ? year() % 100 : year(), length); break;
            case 'M': out += padded(month(), length); break;
            case 'd': out += padded(day(), length); break;
            case 'H': out += padded(hour(), length); break;
            case 'm': out += padded(minute(), length); break;
            case 's': out += padded(second(), length); break;
            // Cut, not rounded: fff gives the first three digits of the fraction.
            case 'f': out += padded(tickCount % ticksPerSecond, 7).substr(0, std::size_t(length)); break;
            default: out += pattern.substr(at, end - at);
        }
        at = end;
    }
    return out;
}

// The top two bits hold the zone: 01 for UTC; 10 for local time, whose ticks are then those of UTC.
std::int64_t DateTime::toBinary() const {
    if (ownZone == Zone::Utc) return tickCount | std::int64_t(1) << 62;
    if (ownZone == Zone::Unknown) return tickCount;
    const auto utc = std::uint64_t(tickCount - localOffsetOfLocal(*this)) & ~(std::uint64_t(3) << 62);
    // Bit 63 is the sign bit, so a local time packs to a negative number, which is what fromBinary
    // tests.
    return std::int64_t(utc | std::uint64_t(1) << 63);
}

DateTime DateTime::fromBinary(std::int64_t packed) {
    const std::int64_t ticks = packed & ~(std::int64_t(3) << 62);
    if (packed < 0) return clamped(ticks, Zone::Utc).toLocal();
    // packed isn't negative here, so the shift leaves 1 for UTC and 0 for no zone.
    return clamped(ticks, packed >> 62 ? Zone::Utc : Zone::Unknown);
}

int DateTime::year() const { return int(calendar(tickCount).year()); }
int DateTime::month() const { return int(unsigned(calendar(tickCount).month())); }
int DateTime::day() const { return int(unsigned(calendar(tickCount).day())); }
// Counts from 1: any time on January 1 gives 1.
int DateTime::dayOfYear() const { return int((tickCount - DateTime(year(), 1, 1).tickCount) / ticksPerDay) + 1; }

DateTime DateTime::toLocal() const {
    // A time of unknown zone is taken as UTC here, but as local in toUtc.
    return ownZone == Zone::Local ? *this : clamped(tickCount + localOffsetOfUtc(tickCount), Zone::Local);
}

DateTime DateTime::toUtc() const {
    return ownZone == Zone::Utc ? *this : clamped(tickCount - localOffsetOfLocal(*this), Zone::Utc);
}

DateTime operator+(DateTime moment, TimeSpan span) {
    std::int64_t ticks = 0;
    // If the sum doesn't fit 64 bits, the span's sign picks the end of the range to stop at.
    if (__builtin_add_overflow(moment.tickCount, span.ticks(), &ticks)) ticks = span.ticks() < 0 ? 0 : lastTicks;
    return clamped(ticks, moment.ownZone);
}

}  // namespace engine
