#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// An exact decimal number of up to 28 digits that remembers how many stand after the point:
// 9.9 x 200 is 1980.0. Results too long to hold are rounded half to even; results too large,
// and divisions by zero, log an error and give the largest value and zero.
class Decimal {
public:
    constexpr Decimal() = default;
    template <std::integral Integer>
    constexpr Decimal(Integer value) : unscaled(value) {}
    explicit Decimal(float value);   // 7 significant digits
    explicit Decimal(double value);  // 15 significant digits

    // Reads "-12.50" or "1.5e3"; anything else gives nothing.
    static std::optional<Decimal> parse(std::string_view text);

    std::string toText() const;             // with all its digits: "1980.0"
    std::string toFixed(int digits) const;  // rounded half away from zero: 0.125 -> "0.13"

    Decimal rounded(int digits) const;  // half away from zero
    Decimal truncated() const;
    std::int64_t toInt() const;  // the fraction dropped; values out of range give the nearest
    double toDouble() const;
    float toFloat() const { return static_cast<float>(toDouble()); }

    friend Decimal operator+(const Decimal& a, const Decimal& b);
    friend Decimal operator-(const Decimal& a, const Decimal& b) { return a + -b; }
    friend Decimal operator*(const Decimal& a, const Decimal& b);
    friend Decimal operator/(const Decimal& a, const Decimal& b);
    Decimal operator-() const { return Decimal(-unscaled, decimalPlaces); }
    Decimal& operator+=(const Decimal& other) { return *this = *this + other; }
    Decimal& operator-=(const Decimal& other) { return *this = *this - other; }

    // By value: 1.0 equals 1.
    friend bool operator==(const Decimal& a, const Decimal& b) { return (a <=> b) == 0; }
    friend std::strong_ordering operator<=>(const Decimal& a, const Decimal& b);

private:
    using Whole = __int128;
    constexpr Decimal(Whole value, int scale) : unscaled(value), decimalPlaces(scale) {}

    Whole unscaled = 0;     // below 2^96 in size
    int decimalPlaces = 0;  // 0 to 28
};

// 9.90_dec keeps both digits.
Decimal operator""_dec(const char* digits);

}  // namespace engine
