#pragma once
#include <functional>
#include <map>

#include "engine/core/random.h"
#include "games/miner/miner/block.h"

namespace Tovani::Game::Miner {

/// The recipe of a level.
struct LevelData {
    int energy = 0, diamond = 0;
    std::vector<BlockType> listLevelData;  ///< each kind of rock as often as its weight

    static LevelData GetDefaultLevelData(int level, engine::Random& random);  ///< below 1: a mine to look at
    static int GetLevelLifePrice(int level) { return level < 12 ? level * level : 128; }  ///< in lucky gems
};

/// Draws a level, and says what lies in each new cell.
class GameLogic {
public:
    using LuckyGemLimit = std::function<int(int level)>;
    GameLogic(uint64_t seed, LuckyGemLimit limit) : random(seed), luckyGemLimit(std::move(limit)) {}

    BlockType GetLevelDataObj(Index cell, int level);
    Block GetBlock(BlockType type);  ///< a kind that the game doesn't make gives blue rock
    void reset();

private:
    void InitLevelData(int level);
    void place(BlockType special);

    engine::Random random;
    LuckyGemLimit luckyGemLimit;
    std::vector<BlockType> listLevelData;
    std::map<Index, BlockType> dicLevelDiamond;
};

}  // namespace Tovani::Game::Miner
