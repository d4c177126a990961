#pragma once

#include <string>
#include <string_view>

namespace engine {

// The text without blanks and line ends at both its ends.
inline std::string trimmed(std::string_view text) {
    constexpr std::string_view blank = " \t\r\n\v\f";
    const std::size_t from = text.find_first_not_of(blank);
    if (from == text.npos) return {};
    return std::string(text.substr(from, text.find_last_not_of(blank) - from + 1));
}

}  // namespace engine
