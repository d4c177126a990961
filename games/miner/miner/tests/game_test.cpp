/*
 * Plays the game through its screens, by taps, keys and waiting, against a test server whose
 * requests can be read and whose answers can be faked, held back or spoilt. The fixture opens
 * scenes, starts or continues a game and digs. Tests prepare a state with keep(), carry() or
 * creditGold(), then check the saved game, the bag, the account or the last report sent. After
 * keep() the home scene has to be opened again before the stored game can be continued from it.
 */
#include "games/miner/miner/play.h"
#include "games/miner/miner/record.h"
#include "platform/account/account_owned.h"
#include "platform/account/gems.h"
#include "tests/games/play_test.h"
#include "tests/new_phone.h"

namespace Tovani::Game::Miner::test {
namespace {

class MinerGame : public Tovani::test::PlayTest {
protected:
    GameControl& game() { return the<Play>().game; }
    // The ASSERT leaves only this helper, so a test runs on after a missing text; the message
    // lists what was on the screen instead.
    void tap(std::string_view text) {
        ASSERT_TRUE(player.tap(text)) << text << "\n" << player.texts();
        settle();
    }
    // The first wait lets a tap send its requests, the second lets the scene take up the answers.
    void settle() {
        player.wait(0.1);
        answers();
        player.wait(0.4);
    }
    void home() {
        open("MinerHome");
        settle();
    }
    void start() {
        home();
        tap("开始");
        player.wait(2.5);
    }
    // Stores a game with a single written row, 76, and the digger in column 4. Home is opened
    // before, to have the record at hand, and after, to offer the stored game.
    void goOnNearTheFloor(int row, int level, int health, int score = 0) {
        home();
        keep({"\n76#3,3,3,3,3,3,3,3,", {4, row}, level, health, score});
        home();
        tap("继续");
    }
    // Taps one unit below the digger. A blow need not break what it hits, so tests that want a
    // depth loop on posY and don't count blows.
    void digDown() {
        player.tapAt(player.inWorld(game().player.position - engine::Vec2{0, 1}));
        player.wait(0.6);
    }
    void giveGems(int amount) {
        Gems gift(DAPPID, amount, GemExchangeType::take);
        gift.data = "in";
        Gems::Trade(gift, [](const Gems*) {});
        // The trade is answered before this returns, so tests can read the new balance at once.
        answers();
    }
};

TEST_F(MinerGame, TheStoredGameComesBackCellByCell) {
    start();
    while (game().player.posY < 14) digDown();
    // The stored text is compared with a fresh save(), so the mine has to come to rest first.
    player.wait(8);
    const auto stored = engine::Json::parse(engine::settings().getText("minerUser"));
    const SavedGame before = *game().save();
    EXPECT_EQ((*stored)["level_data"].text(), before.level_data);
    home();
    tap("继续");
    const SavedGame after = *game().save();
    // Two zeros would be equal as well; this shows that blows were counted at all.
    EXPECT_GT(before.blows, 0);
    EXPECT_EQ(std::tie(after.level_data, after.cell, after.health, after.score, after.blows),
              std::tie(before.level_data, before.cell, before.health, before.score, before.blows));
}

TEST_F(MinerGame, OnANewPhoneTheFirstMineOfAnAccountGoesOnThoughItIsHeardOfLate) {
    home();
    keep({"\n76#3,3,3,3,3,3,3,3,", {4, 86}, 3, 50});
    home();
    newPhone();
    // Answers are held while the home scene opens and released half a second later, so the scene
    // is already up when it hears of level 3.
    engine::http().holdAnswers = true;
    open("MinerHome");
    player.wait(0.5);
    engine::http().holdAnswers = false;
    settle();
    ASSERT_TRUE(player.sees("已到第3关")) << player.texts();
    tap("开始");
    EXPECT_EQ(game().maps.LEVEL, 3);
}

TEST_F(MinerGame, ABagBoughtOnTheShopsPageIsThereInTheGameUnderWay) {
    start();
    answerWith(R"({"error": 0, "backpack_type": 2, "health": 7})");
    minerRecord().Register([](const GameUser*) {});
    answers();
    EXPECT_EQ(GetBackpackType(), BackpackType::super);
    // While a game is under way the answer may change the bag, but its health must not get into
    // the record.
    EXPECT_NE(minerRecord().user().number("health"), 7);
}

TEST_F(MinerGame, AGameContinuedAboveTheFloorKeepsItsRewardAndIsNotReportedAgain) {
    home();
    creditGold(25);
    keep({"\n76#3,3,3,3,3,3,3,3,", {4, 86}, 1, 50});
    // The result is dropped on purpose: reading the list here leaves only later requests for the
    // loop below.
    newRequests();
    home();
    tap("继续");
    settle();
    std::vector<std::string> accepted;
    for (auto& entry : newRequests())
        if (entry["path"].text().ends_with("MinerLevelPlay") && entry["answer"]["error"].toInt() == 0)
            accepted.push_back(entry["method"].text());
    // Requests that the server refused are filtered out by their error, so a lone GET means that
    // no level was reported a second time.
    EXPECT_EQ(accepted, std::vector<std::string>{"GET"});
    EXPECT_EQ(minerRecord().user().number("gold"), 25);
}

TEST_F(MinerGame, ARefusedReviveLeavesThePanelAndAPaidOneGoesOn) {
    giveGems(1);
    start();
    game().take(BlockType::diamondRed, 3);
    // With 1 health left the next blow is the last.
    game().player.health = 1;
    digDown();
    player.wait(3);
    answers();
    const auto report = sent("MinerGameOver")["body"];
    EXPECT_EQ(std::pair(report["game_over"].toInt(), report["level"].toInt()), std::pair(1, 1));
    EXPECT_FALSE(savedGame());
    const auto gems = BaseUser::GetLuckyGems();
    // The fault spoils one request: the first tap is refused and leaves the panel open, the second
    // pays.
    fault("error");
    tap("1.0  复活");
    EXPECT_EQ(toasts.back(), "购买失败！");
    player.wait(0.2);
    tap("1.0  复活");
    player.wait(2);
    EXPECT_EQ(BaseUser::GetLuckyGems(), gems - 1);
    EXPECT_TRUE(the<Play>().digging() && game().player.isPlayable());
    EXPECT_EQ(game().player.health, 100);
    EXPECT_EQ(game().ListPropsItems.at(0).Number, 3) << "the bag comes back";
    const int depth = report["level_score"].toInt();
    // Passes the same level after the revive. Its report must carry the depth already reached, but
    // no action, since that was in the report of the end.
    reportLevelComplete(1, {0, 90});
    answers();
    const auto passed = sent("MinerGameOver")["body"];
    EXPECT_EQ(passed["level_score"].toInt(), depth);
    EXPECT_GE(depth, 100);
    EXPECT_GT(report["action"].toInt(), 0);
    EXPECT_EQ(passed["action"].toInt(), 0) << "the bests of the end would be paid again";
}

TEST_F(MinerGame, TheLastEnergySpentOnTheFloorEndsTheGameThere) {
    // The digger stands on the floor of level 1 with 1 health, so the blow at the floor is also
    // the last. The end has to be reported for row 90.
    goOnNearTheFloor(90, 1, 1);
    digDown();
    player.wait(3);
    answers();
    EXPECT_EQ(sent("MinerGameOver")["body"]["Y"].toInt(), 90);
    EXPECT_TRUE(player.sees("90 米")) << player.texts();
}

TEST_F(MinerGame, WhoLeavesOnTheFloorTakesTheEnergyThatItsScoreTurnsInto) {
    goOnNearTheFloor(89, 2, 50, 8000);
    while (game().player.posY < Maps::goalRow) digDown();
    // In level 2 the 8000 points are worth 8 health, one for each thousand. The save already
    // includes them, while the running digger has yet to get them.
    EXPECT_EQ(game().save()->health, game().player.health + 8);
}

TEST_F(MinerGame, WhoIsRevivedAtALevelsTopAndLeavesGoesOnFromAboveIt) {
    giveGems(9);
    goOnNearTheFloor(90, 2, 50);
    digDown();
    // Row 0 is the top of the next level, which shows that the floor of level 2 was broken.
    ASSERT_TRUE(player.waitFor([&] { return game().player.posY == 0; }));
    player.wait(0.6);
    game().player.health = 1;
    digDown();
    player.wait(3);
    // 9 gems is the price of level 3, yet the save checked below must still belong to level 2.
    tap("9.0  复活");
    player.wait(2);
    player.key("escape");
    tap("离开");
    EXPECT_EQ(scene(), "MinerHome") << "no result of a game that goes on";
    ASSERT_TRUE(savedGame());
    EXPECT_EQ(savedGame()->level, 2);
}

TEST_F(MinerGame, PropsBoughtAtHomeAreOnTheNextGamesBar) {
    giveGems(3);
    const auto gems = BaseUser::GetLuckyGems();
    home();
    for (auto text : {"商店", "震荡宝石", "购买"}) tap(text);
    EXPECT_EQ(BaseUser::GetLuckyGems(), gems - 1);
    start();
    ASSERT_EQ(game().ListPropsItems.at(0).propsType, BlockType::diamondPurple);
    player.tapAt(player.at(the<UIBottomBar>().slot(0)));
    player.wait(0.6);
    // The prop from the bar's first slot must take a cell near the digger and leave one farther
    // down alone.
    EXPECT_FALSE(game().maps.at({1, 3}));
    EXPECT_TRUE(game().maps.at({0, 9}));
}

TEST_F(MinerGame, WhatIsBoughtIsOnTheDiskAndAFullBagIsNotChargedFor) {
    giveGems(3);
    const auto gems = BaseUser::GetLuckyGems();
    // Nine are carried, so the first purchase fills the bag to ten and the second is refused; the
    // gems go down by one only.
    carry({{{BlockType::diamondRed, 9}}});
    home();
    for (auto text : {"商店", "红宝石", "购买"}) tap(text);
    player.wait(2);
    for (auto text : {"红宝石", "购买"}) tap(text);
    EXPECT_EQ(toasts.back(), "背包已满！");
    EXPECT_EQ(BaseUser::GetLuckyGems(), gems - 1);
    EXPECT_EQ((*engine::Json::parse(engine::settings().getText("MinerBackpack")))["props"]["103"].toInt(), 10);
}

TEST_F(MinerGame, WhatWasBoughtForAGameThatIsLeftIsInTheNextOneToo) {
    start();
    game().take(BlockType::diamondPurple, 3);
    while (game().player.posY < 4) digDown();
    player.key("escape");
    tap("离开");
    tap("新游戏");
    player.wait(2.5);
    // An assertion and not an expectation, since index 0 of an empty list would be undefined.
    ASSERT_FALSE(game().ListPropsItems.empty());
    EXPECT_EQ(game().ListPropsItems[0].Number, 3);
}

TEST_F(MinerGame, ASavedGameThatGivesWayToANewOneHasReachedItsLevel) {
    goOnNearTheFloor(50, 3, 50);
    player.key("escape");
    tap("离开");
    // The row is read from the save, because the digger may have moved since row 50. At row 50 the
    // best score would be 3 * 100 + 50 = 350.
    const int row = savedGame()->cell.y;
    tap("新游戏");
    const auto report = sent("MinerGameOver")["body"];
    EXPECT_EQ(std::pair(report["best_level"].toInt(), report["best_level_score"].toInt()), std::pair(3, 300 + row));
    EXPECT_EQ(std::pair(report["level"].toInt(), report["Y"].toInt()), std::pair(3, row));
    EXPECT_EQ(report["game_over"].toInt(), 1) << "no level was passed";
    EXPECT_EQ(minerRecord().user().action, 0) << "the new game has no part in it";
}

TEST_F(MinerGame, TheMineStandsStillBehindPauseShopAndBag) {
    start();
    const auto& bar = the<UIBottomBar>();
    const std::function<void()> ways[]{[&] { player.key("escape"); }, bar.onShop, bar.onBag};
    for (const auto& cover : ways) {
        cover();
        // Lifts the digger by one unit: it has to hang there while the mine is covered and fall
        // once the cover is closed.
        const float height = game().player.position.y += 1;
        player.wait(1);
        EXPECT_EQ(game().player.position.y, height);
        player.key("escape");
        player.wait(1.5);
        EXPECT_LT(game().player.position.y, height);
    }
}

TEST_F(MinerGame, GoldIsStoredOnce) {
    // The first round has no fault; in the second the trade is lost. Tapping twice must add 25 in
    // both, neither 0 nor 50.
    for (const char* kind : {"", "lost"}) {
        home();
        creditGold(25);
        const auto gold = BaseUser::GetGoldCoins();
        if (*kind) fault(kind, "GoldTrading.aspx");
        for (auto text : {"商店", "金币仓库", "存入账户", "存入账户"}) tap(text);
        answers();
        EXPECT_EQ(BaseUser::GetGoldCoins(), gold + 25) << kind;
        EXPECT_EQ(accountNow()["gold"].toDecimal(), gold + 25) << kind;
        home();
        EXPECT_EQ(minerRecord().user().gain_gold, 0) << kind;
    }

    // Without a network the account can't be asked; what is dug until the second try is stored after it.
    const auto stored = accountNow()["gold"].toDecimal();
    creditGold(25);
    fault("lost", "GoldTrading.aspx");
    fault("status", "BaseUser");
    for (auto text : {"商店", "金币仓库", "存入账户"}) tap(text);
    AccountOwned::forgetAll();  // as when the app is killed
    home();
    creditGold(15);
    for (auto text : {"商店", "金币仓库", "存入账户", "存入账户"}) tap(text);
    // The 25 of the interrupted try and the 15 dug since then make 40, each booked once.
    EXPECT_EQ(accountNow()["gold"].toDecimal(), stored + 40);
}

TEST_F(MinerGame, ALuckyGemCountsOnlyWhenTheServerHasBookedIt) {
    start();
    fault("error");
    // The first gem is refused, so 16 are left and there is no toast; the second is booked, which
    // leaves 15 and one toast.
    for (int left : {16, 15}) {
        takeLuckyGem(1);
        answers();
        EXPECT_EQ(PlayDataController::GetLevelLuckyGemLimit(1), left);
        EXPECT_EQ(std::ranges::count(toasts, "获取幸运宝石！"), 16 - left);
    }
}

}  // namespace
}  // namespace Tovani::Game::Miner::test
