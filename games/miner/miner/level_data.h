#pragma once
#include <functional>
#include <map>

#include "engine/core/random.h"
#include "games/miner/miner/block.h"

namespace Tovani::Game::Miner {

/// The recipe of a level.
struct LevelData {
    int energy = 0, diamond = 0;
    int price = 0;                         ///< of a revive
    std::vector<BlockType> listLevelData;  ///< each kind of rock as often as its weight

    static constexpr int looseScenery = 0, hardScenery = -1;  ///< levels that are only looked at
    static std::map<int, LevelData> dicLevelDataCache;        ///< levels with a price of their own; none so far

    static LevelData GetDefaultLevelData(int level, engine::Random& random);
    static int GetLevelLifePrice(int level);  ///< in lucky gems
    /// The most that a level is ever meant to give. What is placed goes by `GetLevelLuckyGemLimit`.
    static int GetLevelMaxLuckyGems(int level);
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
    void initLevelDiamondEnergy(int count);
    void place(BlockType special);

    engine::Random random;
    LuckyGemLimit luckyGemLimit;
    std::vector<BlockType> listLevelData;
    std::map<Index, BlockType> dicLevelDiamond;
};

}  // namespace Tovani::Game::Miner
