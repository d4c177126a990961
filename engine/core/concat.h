/*
 * Builds strings out of mixed values. concat hands its parts in order to appendTo, which picks the
 * conversion by type at compile time; padded and fill rest on concat, for zero-padded numbers and
 * for numbered places in a pattern.
 */
#pragma once

#include <charconv>
#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>

namespace engine {

namespace detail {

// The order of the branches matters: bool and char are arithmetic types too, so they must be
// caught before the number branch.
template <class T>
void appendTo(std::string& out, const T& value) {
    if constexpr (std::is_same_v<T, bool>) {
        out += value ? "true" : "false";
    } else if constexpr (std::is_same_v<T, char>) {
        out += value;
    } else if constexpr (std::is_arithmetic_v<T>) {
        char digits[64];
        out.append(digits, std::to_chars(digits, digits + sizeof digits, value).ptr);
    } else if constexpr (std::is_enum_v<T>) {
        appendTo(out, static_cast<std::underlying_type_t<T>>(value));
    } else if constexpr (requires { value.toText(); }) {
        out += value.toText();
    } else {
        out += std::string_view(value);
    }
}

}  // namespace detail

// Joins texts, numbers and everything that has toText() into one text.
template <class... Parts>
std::string concat(const Parts&... parts) {
    std::string out;
    (detail::appendTo(out, parts), ...);
    return out;
}

// A whole number with at least so many digits: padded(7, 2) is "07".
inline std::string padded(long long number, int digits) {
    std::string text = concat(number < 0 ? -number : number);
    // The sign isn't counted as a digit: padded(-7, 2) is "-07".
    if (text.size() < static_cast<std::size_t>(digits))
        text.insert(0, static_cast<std::size_t>(digits) - text.size(), '0');
    return number < 0 ? "-" + text : text;
}

// Puts the values in the places {0}, {1}, ... of the pattern.
template <class... Values>
std::string fill(std::string_view pattern, const Values&... values) {
    // The extra empty string keeps the array from having size zero when there are no values.
    const std::string texts[] = {concat(values)..., std::string()};
    std::string out;
    for (std::size_t i = 0; i < pattern.size(); ++i) {
        // A character below '0' wraps to a huge index and fails the bound check, so the brace is
        // copied as plain text.
        const std::size_t index = i + 2 < pattern.size() ? static_cast<std::size_t>(pattern[i + 1] - '0') : 10;
        if (pattern[i] == '{' && index < sizeof...(Values) && pattern[i + 2] == '}') {
            out += texts[index];
            i += 2;
        } else {
            out += pattern[i];
        }
    }
    return out;
}

}  // namespace engine
