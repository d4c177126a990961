#pragma once
#include <array>

#include "engine/core/random.h"
#include "games/puzzles/blockpuzzle/shapes.h"

namespace Tovani::Game::BlockPuzzle {

enum class UpcomingBlockFillMode : uint8_t { AddNewOnAllEmpty, AddNewOnAnyUse };

/// The three shapes on offer.
struct BlockTrayManager {
    static constexpr int slots = 3;

    std::span<const Block> blockList;
    UpcomingBlockFillMode upcomingBlockFillMode = UpcomingBlockFillMode::AddNewOnAllEmpty;
    std::vector<int> ProbabilityPool;
    std::array<const Block*, slots> blockContainer{};

    void FillProbabilityPool(size_t candidates, engine::Random& random);
    void OnPlacingBlock(engine::Random& random);
    void closeGap(const Block& added);  ///< of two shapes
    int count() const;

    std::string objectName(int slot) const;     ///< as it is stored; empty for an empty slot
    const Block* find(std::string name) const;  ///< by such a name
};

}  // namespace Tovani::Game::BlockPuzzle
