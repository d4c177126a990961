/*
 * Draws the shapes on offer from a weighted pool and refills the slots as they are used.
 * FillProbabilityPool must run before OnPlacingBlock, which picks from the pool. The slots hold
 * pointers into blockList, where null means used.
 */
#include "games/puzzles/blockpuzzle/block_tray_manager.h"

namespace Tovani::Game::BlockPuzzle {

static constexpr std::string_view copyMark = "(Copy)";

// Each index goes in as often as its probability says: with 3 it is three times as likely as with
// 1.
void BlockTrayManager::FillProbabilityPool(size_t candidates, engine::Random& random) {
    for (size_t k = 0; k < candidates; ++k)
        ProbabilityPool.insert(ProbabilityPool.end(), blockList[k].blockProbability, static_cast<int>(k));
    random.shuffle(ProbabilityPool);
}

void BlockTrayManager::OnPlacingBlock(engine::Random& random) {
    if (count() == 0)
        for (const Block*& slot : blockContainer) slot = &blockList[random.pick(ProbabilityPool)];
    else if (count() == 2 && upcomingBlockFillMode == UpcomingBlockFillMode::AddNewOnAnyUse)
        closeGap(blockList[random.pick(ProbabilityPool)]);
}

void BlockTrayManager::closeGap(const Block& added) {
    // Order is kept: {A, null, C} becomes {A, C, null}, and the last slot is then free for the new
    // shape.
    std::ranges::stable_partition(blockContainer, [](const Block* shape) { return shape != nullptr; });
    blockContainer.back() = &added;
}

int BlockTrayManager::count() const { return slots - static_cast<int>(std::ranges::count(blockContainer, nullptr)); }

std::string BlockTrayManager::objectName(int slot) const {
    return blockContainer[slot] ? blockContainer[slot]->name + std::string(copyMark) : "";
}

const Block* BlockTrayManager::find(std::string name) const {
    for (size_t at; (at = name.find(copyMark)) != name.npos;) name.erase(at, copyMark.size());
    const auto found = std::ranges::find(blockList, name, &Block::name);
    return found == blockList.end() ? nullptr : &*found;
}

}  // namespace Tovani::Game::BlockPuzzle
