#include "engine/data/decimal.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cstdio>
#include <limits>

#include "engine/core/log.h"
#include "engine/data/parse_number.h"

namespace engine {

namespace {

using Unsigned = unsigned __int128;

constexpr int maxScale = 28;
constexpr Unsigned maxSize = (Unsigned(1) << 96) - 1;

Unsigned sizeOf(__int128 value) { return value < 0 ? -Unsigned(value) : Unsigned(value); }

Unsigned powerOfTen(int exponent) {
    Unsigned power = 1;
    while (exponent-- > 0) power *= 10;
    return power;
}

// A product of two sizes before it is rounded to 96 bits.
struct Wide {
    std::array<std::uint32_t, 7> limbs{};

    Wide(Unsigned a, Unsigned b) {
        for (int i = 0; i < 3; ++i) {
            std::uint64_t carry = 0;
            for (int j = 0; j < 4; ++j) {
                carry += std::uint64_t(std::uint32_t(a >> (32 * i))) * std::uint32_t(b >> (32 * j)) + limbs[i + j];
                limbs[i + j] = std::uint32_t(carry);
                carry >>= 32;
            }
        }
    }

    void add(const Wide& other) {
        std::uint64_t carry = 0;
        for (std::size_t i = 0; i < limbs.size(); ++i) {
            carry += std::uint64_t(limbs[i]) + other.limbs[i];
            limbs[i] = std::uint32_t(carry);
            carry >>= 32;
        }
    }

    void subtract(const Wide& smaller) {
        std::int64_t borrow = 0;
        for (std::size_t i = 0; i < limbs.size(); ++i) {
            borrow += std::int64_t(limbs[i]) - smaller.limbs[i];
            limbs[i] = std::uint32_t(borrow);
            borrow >>= 32;
        }
    }

    bool operator<(const Wide& other) const {
        return std::lexicographical_compare(limbs.rbegin(), limbs.rend(), other.limbs.rbegin(), other.limbs.rend());
    }

    int dropDigit() {
        std::uint64_t rest = 0;
        for (auto limb = limbs.rbegin(); limb != limbs.rend(); ++limb) {
            rest = rest << 32 | *limb;
            *limb = std::uint32_t(rest / 10);
            rest %= 10;
        }
        return int(rest);
    }

    bool fits() const { return !limbs[3] && !limbs[4] && !limbs[5] && !limbs[6]; }
    Unsigned size() const { return Unsigned(limbs[2]) << 64 | Unsigned(limbs[1]) << 32 | limbs[0]; }
};

struct Rounded {
    __int128 value;
    int scale;
};

Rounded tooLarge() {
    logError("a decimal number grew too large");
    return {__int128(maxSize), 0};
}

// Drops digits after the point, half to even, until the size fits.
Rounded fit(Wide wide, int scale, bool negative) {
    int digit = 0;
    bool rest = false;
    while (!wide.fits() || scale > maxScale) {
        if (scale == 0) break;
        rest = rest || digit != 0;
        digit = wide.dropDigit();
        --scale;
    }
    Rounded result = wide.fits() ? Rounded{__int128(wide.size()), scale} : tooLarge();
    if (digit > 5 || (digit == 5 && (rest || result.value % 2 != 0))) {
        if (Unsigned(result.value) < maxSize) ++result.value;
    }
    if (negative) result.value = -result.value;
    return result;
}

std::string digitsOf(Unsigned size, int scale) {
    std::string digits;
    while (size != 0 || int(digits.size()) <= scale) {
        digits += char('0' + int(size % 10));
        size /= 10;
    }
    if (scale > 0) digits.insert(std::size_t(scale), 1, '.');
    std::reverse(digits.begin(), digits.end());
    return digits;
}

template <class Real>
Decimal fromReal(Real value, int digits) {
    char text[64];
    const int length = std::snprintf(text, sizeof text, "%.*g", digits, double(value));
    if (auto parsed = Decimal::parse(std::string_view(text, std::size_t(length)))) return *parsed;
    logError("no decimal number can hold ", text);
    return {};
}

}  // namespace

Decimal::Decimal(float value) { *this = fromReal(value, 7); }
Decimal::Decimal(double value) { *this = fromReal(value, 15); }

std::optional<Decimal> Decimal::parse(std::string_view text) {
    std::size_t at = 0;
    const bool negative = text.starts_with('-');
    if (negative || text.starts_with('+')) ++at;

    Unsigned size = 0;
    int scale = 0;
    bool point = false, any = false;
    int dropped = -1;  // the first digit beyond the 28 that fit
    for (; at < text.size() && text[at] != 'e' && text[at] != 'E'; ++at) {
        if (text[at] == '.' && !point) {
            point = true;
            continue;
        }
        if (text[at] < '0' || text[at] > '9') return {};
        any = true;
        const Unsigned next = size * 10 + Unsigned(text[at] - '0');
        if (dropped < 0 && next <= maxSize && scale < maxScale) {
            size = next;
            scale += point;
        } else if (point) {
            if (dropped < 0) dropped = text[at] - '0';
        } else {
            return {};
        }
    }
    if (!any) return {};
    if (dropped >= 5 && size < maxSize) ++size;

    int exponent = 0;
    if (at < text.size()) {
        text.remove_prefix(at + 1);
        if (text.starts_with('+')) text.remove_prefix(1);
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), exponent);
        if (error != std::errc() || end != text.data() + text.size()) return {};
        exponent = std::clamp(exponent, -1000, 1000);
    }
    scale -= exponent;
    for (; scale < 0 && size != 0; ++scale) {
        if (size > maxSize / 10) return {};
        size *= 10;
    }
    for (; scale > maxScale; --scale) size = (size + 5) / 10;
    return Decimal(negative ? -Whole(size) : Whole(size), std::max(scale, 0));
}

std::string Decimal::toText() const { return (unscaled < 0 ? "-" : "") + digitsOf(sizeOf(unscaled), decimalPlaces); }

Decimal Decimal::rounded(int digits) const {
    if (digits >= decimalPlaces) return *this;
    const Unsigned unit = powerOfTen(decimalPlaces - std::max(digits, 0));
    const Unsigned size = (sizeOf(unscaled) + unit / 2) / unit;
    return Decimal(unscaled < 0 ? -Whole(size) : Whole(size), std::max(digits, 0));
}

Decimal Decimal::truncated() const { return Decimal(unscaled / Whole(powerOfTen(decimalPlaces)), 0); }

std::string Decimal::toFixed(int digits) const {
    std::string text = rounded(digits).toText();
    const int missing = digits - std::min(decimalPlaces, std::max(digits, 0));
    if (missing > 0) {
        if (missing == digits) text += '.';
        text.append(std::size_t(missing), '0');
    }
    if (text.find_first_not_of("-0.") == std::string::npos && text.starts_with('-')) text.erase(0, 1);
    return text;
}

std::int64_t Decimal::toInt() const {
    using Limits = std::numeric_limits<std::int64_t>;
    return std::int64_t(std::clamp<Whole>(truncated().unscaled, Limits::min(), Limits::max()));
}

double Decimal::toDouble() const { return parseNumber<double>(toText()).value_or(0); }

Decimal operator+(const Decimal& a, const Decimal& b) {
    const int scale = std::max(a.decimalPlaces, b.decimalPlaces);
    Wide x(sizeOf(a.unscaled), powerOfTen(scale - a.decimalPlaces));
    Wide y(sizeOf(b.unscaled), powerOfTen(scale - b.decimalPlaces));
    bool negative = a.unscaled < 0;
    if (negative == (b.unscaled < 0)) {
        x.add(y);
    } else {
        if (x < y) {
            std::swap(x, y);
            negative = !negative;
        }
        x.subtract(y);
    }
    const Rounded result = fit(x, scale, negative);
    return Decimal(result.value, result.scale);
}

Decimal operator*(const Decimal& a, const Decimal& b) {
    const Wide product(sizeOf(a.unscaled), sizeOf(b.unscaled));
    const Rounded result = fit(product, a.decimalPlaces + b.decimalPlaces, (a.unscaled < 0) != (b.unscaled < 0));
    return Decimal(result.value, result.scale);
}

Decimal operator/(const Decimal& a, const Decimal& b) {
    const Unsigned divisor = sizeOf(b.unscaled);
    if (divisor == 0) {
        logError("a decimal number was divided by zero");
        return {};
    }
    Unsigned size = sizeOf(a.unscaled) / divisor;
    Unsigned rest = sizeOf(a.unscaled) % divisor;
    int scale = a.decimalPlaces - b.decimalPlaces;
    while ((rest != 0 || scale < 0) && scale < maxScale && size <= (maxSize - 9) / 10) {
        rest *= 10;
        size = size * 10 + rest / divisor;
        rest %= divisor;
        ++scale;
    }
    if (scale < 0) return Decimal(tooLarge().value, 0);
    if ((rest * 2 > divisor || (rest * 2 == divisor && size % 2 != 0)) && size < maxSize) ++size;
    return Decimal((a.unscaled < 0) != (b.unscaled < 0) ? -__int128(size) : __int128(size), scale);
}

std::strong_ordering operator<=>(const Decimal& a, const Decimal& b) {
    if (a.decimalPlaces == b.decimalPlaces) return a.unscaled <=> b.unscaled;
    if ((a.unscaled < 0) != (b.unscaled < 0))
        return a.unscaled < 0 ? std::strong_ordering::less : std::strong_ordering::greater;
    const int scale = std::max(a.decimalPlaces, b.decimalPlaces);
    const Wide x(sizeOf(a.unscaled), powerOfTen(scale - a.decimalPlaces));
    const Wide y(sizeOf(b.unscaled), powerOfTen(scale - b.decimalPlaces));
    if (x.limbs == y.limbs) return std::strong_ordering::equal;
    return (x < y) == (a.unscaled < 0) ? std::strong_ordering::greater : std::strong_ordering::less;
}

Decimal operator""_dec(const char* digits) { return Decimal::parse(digits).value_or(Decimal()); }

}  // namespace engine
