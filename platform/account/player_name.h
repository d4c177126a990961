#pragma once
#include <string>

namespace Tovani {

/// A name from the servers as lists show it, without the mark that some carry.
inline std::string withoutServerMark(std::string name) {
    constexpr std::string_view mark = "111111_";
    for (std::size_t at = 0; (at = name.find(mark, at)) != name.npos;) name.erase(at, mark.size());
    return name;
}

}  // namespace Tovani
