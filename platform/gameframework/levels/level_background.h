#pragma once
#include <algorithm>
#include <span>

namespace Tovani::Game {

/// Which background a level has; `levelIndexes` holds the first level of each, ascending.
inline int backgroundFor(int level, std::span<const int> levelIndexes) {
    return std::max(0, static_cast<int>(std::ranges::upper_bound(levelIndexes, level) - levelIndexes.begin()) - 1);
}

}  // namespace Tovani::Game
