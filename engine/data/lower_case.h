#pragma once
#include <string>
#include <string_view>

namespace engine {

/// The text with a to z in place of A to Z; all other characters stay.
inline std::string lowerCase(std::string_view text) {
    std::string lower(text);
    for (char& c : lower)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return lower;
}

}  // namespace engine
