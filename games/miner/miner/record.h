#pragma once
#include "games/miner/miner/game_control.h"
#include "platform/account/model_base.h"
#include "platform/gameframework/record/game_record.h"

/// What outlives a scene: the record, the backpack, and the calls to the server that no other game has.
namespace Tovani::Game::Miner {

inline constexpr const char* DAPPID = "miner";

GameRecord& minerRecord();
BackpackType GetBackpackType();

std::optional<SavedGame> savedGame();
void keep(const SavedGame& game);
/// Where a game has ended, or has been left and may be given up for a new one.
void markDepth(int level, Index cell);
/// The saved game goes; the record says where this one ended.
void endGame(int level, Index cell);
void creditGold(int golds);
void reportLevelComplete(int level, Index cell);
/// Its size is the server's to say, also in the middle of a game.
void takeBag(GameUser& merged, const GameUser& answer, const GameUser& current);
void fillGameOver(GameOver& report);

/// The bag between two scenes. It is on the disk, as props may have been paid for.
Backpack carriedBackpack();
void carry(const Backpack& backpack);
/// After a game's end a new one begins with an empty bag, unless something was bought for it.
void keepBackpackForNextGame();
void prepareBackpack(bool newGame);
void emptyBackpack();

struct PlayData {
    int play = 0, gain_gem = 0;
    RECORD(play, gain_gem)
};

/// The lucky gems that the player has found in each level.
struct PlayDataController : ModelBase {
    std::map<int, PlayData> list;
    engine::DateTime update_time = engine::DateTime::now();
    RECORD_OF(ModelBase, list, update_time)

    static void Get(std::function<void()> done);  ///< with an answer or without
    static void Add(int level);
    static int GetLevelLuckyGemLimit(int level);
};
void takeLuckyGem(int level);

struct MinerLevelPlay : ModelBase {
    int level = 0, lucky_gems = 0, gold_coins = 0;
    int play = 0;  ///< in the answer: how many players have passed the level
    engine::DateTime updateTime, createTime;
    RECORD_OF(ModelBase, level, lucky_gems, gold_coins, play, updateTime, createTime)

    static void GameLevel(int level, int golds, Callback<MinerLevelPlay> callback);
    static void GameLevelFinished(int level, Callback<MinerLevelPlay> callback);  ///< only asks for `play`
};

}  // namespace Tovani::Game::Miner
