#pragma once
#include "engine/data/record.h"
#include "games/eliminate/zaz/rules.h"

namespace Tovani::Game::Eliminate::ZAZ {

enum class PopPropsType : uint8_t { nothing, changeColor, resetBlock, hammer, revive };

/// How often it was bought in this game. Kept in the settings.
int timesBought(PopPropsType type);
void setTimesBought(PopPropsType type, int times);
void ResetProps();
/// The prop that is paid for and not yet used; a continued game has it again.
PopPropsType propInHand();
void setPropInHand(PopPropsType type);

/// A game that was left, for "continue".
struct CacheData {
    int level = 1, score = 0, changeColor = 0, resetBlock = 0, hammer = 0;
    std::vector<std::vector<int>> blocks;  ///< column by column
    // Other runs count theirs meanwhile. An older version has left these where they are counted.
    int revive = timesBought(PopPropsType::revive), inHand = int(propInHand());
    std::optional<int> prevScore;  ///< at the level's start, where a revive goes back to
    RECORD(level, score, changeColor, resetBlock, hammer, blocks, revive, inHand, prevScore)

    static CacheData of(const Board& board, int level, int score);
    Board board() const;
    void restoreProps() const;
};

void SetCacheData(const std::optional<CacheData>& data);  ///< a run for a product leaves the saved one as it is
std::optional<CacheData> GetCacheData();                  ///< none too when it can't be read

}  // namespace Tovani::Game::Eliminate::ZAZ
