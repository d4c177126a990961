#pragma once
#include <algorithm>
#include <cstdlib>

namespace Tovani::Game {

/// For developers: the level, counted from 1, that ORCHARD_TESTING_LEVEL names, else 0. It is played at every start,
/// and a pass isn't booked.
inline int testingLevel() {
    const char* level = std::getenv("ORCHARD_TESTING_LEVEL");
    return level ? std::max(0, std::atoi(level)) : 0;
}

}  // namespace Tovani::Game
