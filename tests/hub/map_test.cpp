/*
 * Plays the map with its islands, their lists and locks, and the ranking boards that games and the
 * hub open. Some tests walk through it by finger and key, while others ask the data classes
 * directly and compare the requests sent or the rows received. Boards are filled from a test
 * server, so a callback's result can be read only after answers() has run. Stars, locks and boards
 * rest on state kept outside the scene, which several tests set before they open the map.
 */
#include "engine/data/settings.h"
#include "platform/catalogue/catalogue.h"
#include "platform/front/list_panel.h"
#include "platform/gameframework/ranks/rank_data.h"
#include "platform/gameframework/ranks/ranks_control.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/hub/map/island_lock.h"
#include "platform/hub/map/lobby_data.h"
#include "tests/games/play_test.h"

namespace Tovani::test {

using Game::Lobby::LobbyData, Game::Lobby::MapIslandData;

struct IslandMap : PlayTest {
    void tap(const std::string& text) {
        ASSERT_TRUE(player.tap(text)) << text << "\n" << player.texts();
        player.wait(0.6);
    }
};

TEST_F(IslandMap, LeadsFromTheHubToAGameItsBoardAndBack) {
    // The title comes from the catalogue, so the search and the numbered hit "1. " follow it if
    // the game is renamed.
    const std::string title(Game::findByDappid("2048Classic")->title);
    open("Shop");
    tap("地图");
    tap("开心岛");
    EXPECT_TRUE(player.sees("共【12】个"));
    player.key("escape");
    tap("全部岛屿");
    EXPECT_TRUE(player.sees("共【9】个岛屿"));
    tap("搜索游戏");
    engine::Input::type(title);
    tap("1. " + title);
    EXPECT_EQ(engine::scenes::current().game, "2048Classic");
    tap("排行榜");
    answers();
    player.frame();
    EXPECT_TRUE(player.sees("老船长") || player.sees("阿禾") || player.sees("小满")) << player.texts();
    for (int presses = 0; presses < 2; ++presses) player.key("escape"), player.wait(0.6);  // the board, then the game
    EXPECT_EQ(scene(), "Map");
    // The list of islands from which the search began is open again, so the way back doesn't end
    // on the bare map.
    EXPECT_TRUE(player.sees("共【9】个岛屿")) << player.texts();
}

TEST_F(IslandMap, AKeyOpensItsIslandUnlessAListCoversTheMap) {
    open("Map");
    // The first key opens the list of 12 games. The other two arrive while it covers the map and
    // must change neither the list nor the scene.
    for (const char* key : {"3", "4", "f"}) player.key(key), player.wait(1);
    EXPECT_TRUE(player.sees("共【12】个")) << player.texts();
    EXPECT_EQ(scene(), "Map");
}

TEST_F(IslandMap, FollowsOneFingerAndIsPinchedWithinLimits) {
    open("Map");
    const engine::Object& map = *engine::stage().find("Map");
    const engine::Vec3 before = map.position();
    const engine::Vec2 island = player.at(*map.find("Agile"));
    // The finger starts on an island on purpose: a drag must move the map by the same 200 and must
    // not count as a tap that opens the list.
    player.drag({island, island + engine::Vec2{200, 0}});
    EXPECT_NEAR(map.position().x - before.x, 200, 1);
    EXPECT_FALSE(engine::stage().find<ListPanel>());
    const auto pinch = [&](float from, float to) {
        // startDrag leaves the first finger moving while drag moves the second, mirrored about x =
        // 540. From 40 to 500 the distance grows from 80 to 1000 in each of three rounds, far
        // beyond what the map allows, so the scale ends exactly on its limit and can be compared
        // without a tolerance.
        for (int i = 0; i < 3; ++i) {
            player.startDrag({{540 - from, 900}, {540 - to, 900}}, 0.3);
            player.drag({{540 + from, 900}, {540 + to, 900}}, 0.3);
            player.wait(0.1);
        }
        return map.scale().x;
    };
    EXPECT_EQ(pinch(40, 500), 2);
    EXPECT_EQ(pinch(500, 40), 0.5f);
}

TEST_F(IslandMap, EveryGameLiesOnOneIslandAndUnlockingChargesNothing) {
    engine::settings().setText("MapIslandData", "[]");
    std::size_t games = 0;
    for (const auto& island : MapIslandData::GetIslands())
        games += LobbyData::GetLobbyIslandData(std::string(island.englishName)).size();
    // Each island's list is counted, and the sum must match the catalogue, so a new game that is
    // given no island makes this fail.
    EXPECT_EQ(games, Game::catalogue().size());

    // The player has 100 gems. An island that asks for 100 is within reach and one for 101 is not,
    // and after both calls the 100 are still there: the price is a threshold and nothing is
    // deducted.
    Game::GameListManager::OnUnlock(100);
    EXPECT_TRUE(toasts.empty());
    Game::GameListManager::OnUnlock(101);
    EXPECT_EQ(toasts, std::vector<std::string>{"当前幸运宝石余额不足！"});
    EXPECT_EQ(BaseUser::GetLuckyGems(), 100);
    open("Map");
    // The taps go from the locked island through its offer to the last notice. Only the island at
    // index 2 changes; the next one must stay locked.
    for (const char* way : {"开心岛", "解锁", "免费玩", "知道了"}) tap(way);
    EXPECT_FALSE(player.sees("解锁"));
    EXPECT_FALSE(MapIslandData::GetIslands()[2].locked);
    EXPECT_TRUE(MapIslandData::GetIslands()[3].locked);
}

TEST_F(IslandMap, ABestShowsThatAGameWasPlayedAlsoWithoutACountedRun) {
    const auto starsOf = [](const char* title) { return LobbyData::GetLobbyIslandData(title).at(0).star; };
    EXPECT_EQ(starsOf("数字合并经典版"), 0);
    // Only the best score is written and no run is counted. That alone must raise the stars from 0
    // to 5 and mark the game as played.
    Game::GameRecord::of(*Game::findByDappid("2048Classic")).user().best_score = 4000;
    EXPECT_EQ(starsOf("数字合并经典版"), 5);
    open("Map");
    tap("开心岛");
    EXPECT_TRUE(player.sees("玩过")) << player.texts();
}

TEST_F(IslandMap, EachKindOfGameAsksItsOwnBoard) {
    // Each row holds the name to look up, the path expected, and the name and mode expected in the
    // request. The two names can differ in case, as for mineSweeper, which is sent as MineSweeper.
    const struct {
        const char *game, *path, *dappid;
        int playMode;
    } boards[] = {{"Tetromino", "/QueryRanking", "tetromino", -1},
                  {"quickTap", "/RankAsc", "quickTap", -1},
                  {"VidirIzoz", "/QueryPassRanking", "VidirIzoz", -1},
                  {"mineSweeper", "/RankAsc", "MineSweeper", 2},
                  {"DiamondClassic", "/QueryRanking", "DiamondClassic", 2}};
    open("Map");
    // The mode is static and set to 2 for the whole loop. Games that have modes must send it, and
    // the others must send -1 in spite of it.
    Game::UIButtonRank::playMode = 2;
    for (const auto& board : boards) {
        Game::UIButtonRank::OnRank(*Game::findByDappid(board.game));
        answers();
        const auto request = sent(board.path)["body"];
        EXPECT_EQ(request["dappid"].text(), board.dappid);
        EXPECT_EQ(request["playMode"].toInt(), board.playMode);
    }
    // Being static, the mode would otherwise stay at 2 for later tests in the same process.
    Game::UIButtonRank::playMode = 0;
}

TEST_F(IslandMap, ABoardStaysWithinTheGamesGradesAndSellsItsGoods) {
    double best = 0;
    Game::Ranks::RankDataControl::GetLimitlessRanks("DuvorOdova", -1,
                                                    [&](const auto* rows) { best = std::stod(rows->front().score); });
    answers();
    EXPECT_GT(best, 8);
    EXPECT_LE(best, 20);

    open("MainHome");
    tap("大厅");
    player.tapAt(player.at(*engine::stage().find("ui/cart")));
    EXPECT_EQ(toasts, std::vector<std::string>{"生成订单中..."});
    EXPECT_TRUE(engine::stage().find("CanvasWebView"));
}

TEST_F(IslandMap, WhereLessIsBetterTheBoardBeginsWithTheFastest) {
    // Puts a player with a finished record straight into the server's data, so no game has to be
    // played.
    const auto finish = [this](const char* mobile, const char* name, double time, int level) {
        const auto record = server::Json().set("best_time", time).set("level", level);
        control("account", server::Json()
                               .set("mobile", mobile)
                               .set("nick_name", name)
                               .set("records", server::Json().set("MemoryPuzzle", record)));
    };
    // The slower one is entered first, so a board that merely kept the order of entry would fail.
    // Times are shown with two decimals: 0.5 becomes 0.50.
    finish("13900000001", "飞快", 0.5, 40);
    finish("13900000002", "更快", 0.25, 50);
    std::string board;
    Game::Ranks::RankDataControl::GetLimitlessRanksAsc("MemoryPuzzle", -1, [&](const auto* rows) {
        for (int place = 0; place < 2; ++place) board += (*rows)[place].userName + (*rows)[place].score + " ";
    });
    answers();
    EXPECT_EQ(board, "更快0.25秒 飞快0.50秒 ");
}

TEST_F(IslandMap, BoardsNameTheNamelessAndTellOfAFailure) {
    // The signed-in player has an empty name, which the board must replace by its word for "me",
    // and 12.5 must be written as 12.50.
    signIn(control("account", server::Json().set("nick_name", "").set("cash_voucher", engine::Decimal(12.5))));
    std::map<std::string, std::string> cash;
    Game::Ranks::RichListDataController::GetRichLists([&](const auto* rows) {
        for (const auto& row : *rows) cash[row.userName] = row.score;
    });
    answers();
    EXPECT_EQ(cash["我"], "¥12.50");
    EXPECT_TRUE(cash.contains("山楂"));
    EXPECT_TRUE(cash.contains("5f3a9c07d21e48..."));

    open("Map");
    fault("error");
    Game::RichListController::Show();
    answers();
    // The failure is told once, and the button to try again must then fill the same board, as the
    // fault doesn't strike a second time.
    EXPECT_EQ(toasts.size(), 1);
    tap("再试一次");
    answers();
    player.frame();
    EXPECT_TRUE(player.sees("¥"));
}

}  // namespace Tovani::test
