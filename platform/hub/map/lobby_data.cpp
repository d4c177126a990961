/*
 * Turns catalogue entries and the player's records into the LobbyData that the lists show. Both
 * list functions convert a game through listed, and islandOf alone decides where a game belongs,
 * so an island's count and its list follow the same rule. The results are copies made at the time
 * of the call; a list has to be asked for again to show newer scores.
 */
#include "platform/hub/map/lobby_data.h"

#include "platform/account/notices.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/scene_loading.h"
#include "platform/front/way_back.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/hub/map/map_island_data.h"
#include "platform/kit/debug_mode.h"

namespace Tovani::Game::Lobby {

namespace {

/// Games by their codes, each between blanks.
constexpr std::pair<std::string_view, std::string_view> islanders[] = {
    {"Explore", " Miner King MineSweeper "},
    {"Eliminate", " TBP Tetromino JH Snake Hexagon ZAZ Merge R2048 D11 V2048 BlockPuzzle DiamondClassic "},
    {"Agile", " LC Tower JP CS VUZ ESD FN CC CH CR EEM FP Maths PPK QT Stick RaverIrav ZO "},
    {"Brain",
     " CF CN OTD CP URB UB LS RTB HP RF SC SM MS WG SlidingPuzzle MemoryPuzzle match30 Duroz100 VuzeZudiro "
     "ZezezuRedeva "},
    {"Defence", " VovoZU BS Stair BX DederIzoreva ReridUvor DuvorOdova "},
    {"Racing", " Skate ZedezaDureve ECC MB PB ZarorIzeze BBR "},
    {"Boring",
     " BB BJ BP CL CM CME CTE FR HTB MP CircleLeap ColorCatch ColorDash JumpGame BoxStacker NarrowPassage Pinball "
     "SpiderJump SpiderUp RoundBall "},
    {"Crackpot", " BT FD RB Vezeda "},
};

std::string_view islandOf(const GameSpec& game) {
    // The blanks make sure that only a whole code matches. Without them BB, a game of Boring,
    // would be found inside BBR and land in Racing, which comes earlier.
    const std::string word = " " + std::string(game.code) + " ";
    for (const auto& [island, codes] : islanders)
        if (codes.find(word) != codes.npos) return island;
    return islanders[0].first;  // a newer game
}

int starsFor(double best, int target) {
    // Without a best or a target there is no ratio to build, and the divisions below would meet a
    // zero.
    if (best <= 0 || target == 0) return 1;
    // A negative target means that less is better. A best of 50 for a target of 100 gives 1 + 2 =
    // 3 stars, and so does a best of 60 for a target of -30. Fractions are dropped, so 99 of 100
    // gives 4, and min caps the result at 5.
    return 1 + static_cast<int>(4 * std::min(1.0, target > 0 ? best / target : -target / best));
}

LobbyData listed(const GameSpec& game) {
    const GameUser& user = GameRecord::of(game).user();
    LobbyData data{.game = &game, .name = std::string(game.title), .play = user.play};
    // Looks for the pair whose best is the value shown for this game, and takes the last run's
    // score from the other half of that pair. Without such a pair the score stays as it was.
    for (const Best& best : game.bests())
        if (best.best == game.shownValue()) data.score = user[best.value].toDecimal();
    data.bestScore = user[game.shownValue()].toDecimal();
    // Who has left his only run, or plays on another phone, may have a best without a play.
    if (user.play > 0 ||
        std::ranges::any_of(game.bests(), [&](const Best& b) { return user[b.best].toDecimal() > 0; })) {
        // A young record dates from long before it was made.
        if (user.update_time > user.create_time) data.playTime = TimeHelper::ConvertDateTimeToInt(user.update_time);
        data.star = starsFor(data.bestScore.toDouble(), game.shownTarget(game.farm.target));
    }
    return data;
}

}  // namespace

std::vector<LobbyData> LobbyData::GetLobbyData() {
    constexpr std::pair<const char*, const char*> games[] = {{"miner", "数不尽的地下宝藏等你来发掘"},
                                                             {"tetromino", "消除方块，营救小伙伴"},
                                                             {"Zaz", "消灭宝石，快乐消消消"},
                                                             {"snake", "豆豆历险记"},
                                                             {"2048Classic", "数字合并经典版"},
                                                             {"zoduro2048", "数字和方块"},
                                                             {"zeziduVove", "小鸟穿柱"},
                                                             {"vizaridUdor", "小鸟出击"},
                                                             {"rud11", "合成11"},
                                                             {"circleLine", "穿越曲线"}};
    // The table's order is the order of the lobby. Its ids must all be in the catalogue, because
    // the lookup's result is dereferenced at once.
    std::vector<LobbyData> datas;
    for (const auto& [dappid, description] : games)
        datas.emplace_back(listed(*findByDappid(dappid))).description = description;
    return datas;
}

std::vector<LobbyData> LobbyData::GetLobbyIslandData(std::string_view island) {
    std::vector<LobbyData> datas;
    // An empty text is found in every title, so without this line it would list the whole
    // catalogue.
    if (island.empty()) return datas;
    for (const GameSpec& game : catalogue()) {
        // An island has to be given by its full key or title, while any part of a game's title
        // will do. The tests share one condition, so a game that meets several is still listed
        // once.
        const std::string_view home = islandOf(game);
        if (home == island || GetMapTitle(home) == island || game.title.find(island) != Name::npos)
            datas.push_back(listed(game));
    }
    return datas;
}

int LobbyData::gamesOn(std::string_view island) {
    return static_cast<int>(std::ranges::count(catalogue(), island, islandOf));
}

void LobbyData::OnClickPlay() const {
    if (debugMode()) toast("Click On Item:" + name);
    // The list is set as the way back only after LoadScene has returned true, and only if the row
    // was given one.
    if (Sences::LoadScene(game->dappid) && openList) WayBack::over(openList);
}

}  // namespace Tovani::Game::Lobby
