#pragma once
#include <cstdlib>

namespace Tovani::Game {

/// Whether the games show their aids for developers: the setting ORCHARD_DEBUG. docs/settings.md lists them.
inline bool debugMode() { return std::getenv("ORCHARD_DEBUG") != nullptr; }

}  // namespace Tovani::Game
