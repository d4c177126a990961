#pragma once
#include <map>

#include "games/miner/miner/block.h"

namespace Tovani::Game::Miner {

enum class BackpackType { normal, plus, super };

/// The props that the player holds. A kind keeps its entry when the last one is used.
struct Backpack {
    static constexpr int pickUpLimit = 10;  ///< for every size of bag

    std::map<MinerPropsType, int> BackpackList;

    int QueryPropsCount() const {
        int count = 0;
        for (const auto& [kind, number] : BackpackList) count += number;
        return count;
    }
    /// How many the shop's dialog offers.
    int getPropsBalance(BackpackType size) const {
        const int room = size == BackpackType::normal ? 10 : size == BackpackType::plus ? 30 : 99;
        return std::max(0, room - QueryPropsCount());
    }
    /// Whether the shop sells any in the middle of a game.
    bool hasRoom(BackpackType size) const {
        return size == BackpackType::super || QueryPropsCount() < (size == BackpackType::plus ? 30 : 10);
    }
};

/// A kind's place on the props bar.
struct PropsItem {
    MinerPropsType propsType;
    int Number = 0;
};

/// The rock that a prop smashes; none for those that do something else.
constexpr BlockType propsTypeToBlockType(MinerPropsType kind) {
    switch (kind) {
        case BlockType::diamondBlue: return BlockType::blockBlue;
        case BlockType::diamondGreen: return BlockType::blockGreen;
        case BlockType::diamondRed: return BlockType::blockRed;
        case BlockType::diamondYellow: return BlockType::blockYellow;
        case BlockType::diamondBronze: return BlockType::blockBronze;
        default: return BlockType::empty;
    }
}

}  // namespace Tovani::Game::Miner
