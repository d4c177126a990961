#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string_view>

namespace engine {

/// As std::from_chars reads a double, for libraries that only read whole numbers so; the phone's is one.
std::from_chars_result readFraction(const char* begin, const char* end, double& value);

/// Takes a number off the front of the text; none, and the text stays, where it begins with something else.
template <class Number>
std::optional<Number> takeNumber(std::string_view& text) {
    const char *const begin = text.data(), *const end = begin + text.size();
    std::from_chars_result read;
#ifdef __cpp_lib_to_chars
    Number value{};
    read = std::from_chars(begin, end, value);
#else
    std::conditional_t<std::floating_point<Number>, double, Number> value{};
    if constexpr (std::floating_point<Number>) read = readFraction(begin, end, value);
    else read = std::from_chars(begin, end, value);
#endif
    if (read.ec != std::errc()) return {};
    text.remove_prefix(static_cast<std::size_t>(read.ptr - begin));
    return static_cast<Number>(value);
}

/// The number that the whole text is.
template <class Number>
std::optional<Number> parseNumber(std::string_view text) {
    const std::optional<Number> number = takeNumber<Number>(text);
    return text.empty() ? number : std::nullopt;
}

}  // namespace engine
