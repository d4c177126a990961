#pragma once
#include <array>
#include <cstdint>

#include "engine/core/random.h"
#include "games/brain/cn/rules.h"

namespace Tovani::Game::Brain::CN {

/// Depth first, for a path through all open cells of a map that meets its numbers in their order.
/// It skips branches that cut cells off, which changes the time it takes but not the path it finds.
class PathSearch {
public:
    static constexpr int mostVisits = 2'000'000;

    explicit PathSearch(const ObjectMap& map) : map(map) {}

    std::vector<Index> from(Index start);  ///< empty: none was found
    std::vector<Index> solve();            ///< from number 1

    std::array<Index, 4> steps{{{0, -1}, {0, 1}, {-1, 0}, {1, 0}}};  ///< in the order they are tried
    engine::Random* chance = nullptr;                                ///< if any, shuffles them at every cell
    int visitLimit = mostVisits;
    int demNext = 0;  ///< visits made

private:
    bool Next(Index cell, uint64_t open, int number);

    const ObjectMap& map;
    std::vector<Index> listA;
};

}  // namespace Tovani::Game::Brain::CN
