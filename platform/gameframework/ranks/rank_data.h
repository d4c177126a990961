#pragma once
#include <vector>

#include "platform/account/model_base.h"

namespace Tovani::Game::Ranks {

/// A row of a game's board.
struct RankData {
    engine::Text uid;  ///< the player's code
    engine::Decimal score;
    engine::Text name;
    std::int64_t time = 0;
    RECORD(uid, score, name, time)
};

struct RichListData {
    engine::Text ucode;
    engine::Decimal cash;
    engine::Text name;
    RECORD(ucode, cash, name)
};

/// A row of any board as it is shown.
struct RankRow {
    std::string userName, score;
    bool own = false;
};

/// Gets the rows in the server's order; nothing when no board came.
using OnRows = Callback<std::vector<RankRow>>;

/// The request for a game's board, and its answer.
struct RankDataControl : ModelBase {
    std::int64_t time = 0, myRanking = 0, total = 0;
    int playMode = 0;
    std::vector<RankData> datas;
    RECORD_OF(ModelBase, time, myRanking, total, playMode, datas)

    static void GetLimitlessRanks(std::string dappid, int playMode, OnRows callback);     ///< highest first
    static void GetLimitlessRanksAsc(std::string dappid, int playMode, OnRows callback);  ///< lowest first
    static void GetPassRanks(std::string dappid, int playMode, OnRows callback);          ///< by levels
};

struct RichListDataController : ModelBase {
    std::int64_t my_rank = 0;
    std::vector<RichListData> rank_list;
    RECORD_OF(ModelBase, my_rank, rank_list)

    static void GetRichLists(OnRows callback);
};

}  // namespace Tovani::Game::Ranks
