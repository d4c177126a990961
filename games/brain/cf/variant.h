#pragma once
#include <cstdlib>
#include <string_view>

namespace Tovani::Game::Brain::CF {

/// For developers: whether ORCHARD_CF asks for "combined", "launcher" or "clock".
inline bool isVariant(std::string_view name) {
    const char* asked = std::getenv("ORCHARD_CF");
    return asked && asked == name;
}

}  // namespace Tovani::Game::Brain::CF
