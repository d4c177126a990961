/*
 * Tests the rules on small boards written as digits, then plays runs through the screen. Most of
 * the played tests save a board with a level and a score, open PopHome and continue from there, so
 * that a few gems are enough to reach the end of a level. They tap cells, props and buttons and
 * read the outcome from user(), the game state and the texts in view.
 */
#include "engine/data/settings.h"
#include "games/eliminate/zaz/pop_props.h"
#include "platform/account/challenge.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Eliminate::ZAZ {

namespace {

/// A text a column, from the bottom; a blank is an empty cell.
Board boardOf(std::vector<std::string> columns) {
    // Starts with noGem everywhere, so columns and cells that the texts leave out are empty.
    Board board;
    for (int x = 0; x < std::ssize(columns); ++x)
        for (int y = 0; y < std::ssize(columns[x]); ++y)
            if (columns[x][y] != ' ') board[{x, y}] = columns[x][y] - '0';
    return board;
}

class ZazPlay : public Tovani::test::PlayTest {
protected:
    void continueWith(const Board& board, int level, int score) {
        ResetProps();
        SetCacheData(CacheData::of(board, level, score));
        open("PopHome");
        goOn();
    }
    // A failed ASSERT in this and the other helpers ends the helper alone; the test that called it
    // goes on.
    void goOn() {
        answers();
        ASSERT_TRUE(player.tap("继续"));
        player.wait(0.8);
    }
    void leave() {
        player.key("escape");
        ASSERT_TRUE(player.tap("离开"));
        player.wait(0.6);
    }
    /// And leaves it.
    void playForAProduct(int score = 0) {
        // A challenge for this game makes PopHome offer the start button tapped below. The score
        // is set by hand, not earned, and the challenge is removed at the end so that the next
        // PopHome opens on the ordinary run.
        ChallengeUser challenge;
        challenge.sence = "Zaz";
        challenge.pass = challenge.target = 1;
        challenge.asc = challenge.validity = true;
        challenge.update_time = engine::DateTime::now();
        engine::settings().setText("ChallengeUserUser", engine::toJson(challenge));
        open("PopHome");
        ASSERT_TRUE(player.tap("开始挑战")) << player.texts();
        ASSERT_TRUE(player.waitFor([&] { return player.sees("目标：1000 分"); }, 8)) << player.texts();
        EXPECT_EQ(user().level, 1);
        user().score = score;
        leave();
        ChallengeUser::Remove();
    }
    void tapGem(Index cell) { player.tapAt(player.at(the<Main>(), placeOf(cell))); }
    // Buttons are taken by child index: 0 is the colour change, 1 the shuffle, 2 the hammer.
    void tapProp(int index) { player.tapAt(player.at(*the<PopProps>().object().childAt(index))); }
    void pay(std::string_view button) {
        player.wait(0.5);
        ASSERT_TRUE(player.tap(button));
        answers();
        player.wait(0.6);
    }
};

}  // namespace

// The 1 at {3, 0} touches {2, 1} only by a corner, so it stays out of the group.
TEST(ZazRules, AGroupPopsLeftUpRightDownAndNeverAcrossACorner) {
    EXPECT_EQ(boardOf({"010", "111", "010", "1"}).GetAdjacentBlocks({1, 1}),
              (std::vector<Index>{{1, 1}, {0, 1}, {1, 2}, {2, 1}, {1, 0}}));
    EXPECT_FALSE(boardOf({"01", "10"}).hasGroup());
}

TEST(ZazRules, GemsFallAndEmptyColumnsCloseUp) {
    // The 1 falls onto the 0, the 2 and 3 drop two rows and move to column 1, and the 4 moves to
    // column 2.
    Board board = boardOf({"0 1", "", "  23", "", "4"});
    board.PopBlock();
    EXPECT_EQ(board, boardOf({"01", "23", "4"}));
}

TEST(ZazRules, AShuffleKeepsTheGemsTheirOutlineAndTheLastOne) {
    engine::Random random(3);
    // Five gems of five colours can't form a group in any order; the 4 is last in gems() and so
    // must stay at {1, 1}.
    for (int i = 0; i < 20; ++i) {
        Board board = boardOf({"012", "34"});
        board.onResetBlock(random);
        EXPECT_EQ(board.gems(), boardOf({"012", "34"}).gems());
        EXPECT_EQ((board[{1, 1}]), 4);
        EXPECT_FALSE(board.hasGroup());
    }
}

// Eight gems left pay 2000 - 20 * 81 = 380. Level 8 is the last in the table, and level 9 is the
// first by formula: 3000 * 9 - 6000. A pop of three gains 45; one of six gains 180, which is over
// 120 and so shown in five equal parts.
TEST(ZazRules, BonusGoalsAndFlashes) {
    for (auto [left, bonus] : {std::pair{0, 2000}, {1, 1920}, {8, 380}, {9, 0}, {40, 0}})
        EXPECT_EQ(rewardFor(left), bonus);
    for (auto [level, goal] : {std::pair{1, 1000}, {8, 18000}, {9, 21000}}) EXPECT_EQ(GetGoalScore(level), goal);
    EXPECT_EQ(flashesOf(scoreOf(3)), (std::vector{20, 20, 5}));
    EXPECT_EQ(flashesOf(scoreOf(6)), std::vector(5, 36));
}

// Four 0s give 5 * 16 = 80, and the second tap, sent during the pop, adds nothing. The three gems
// left hold no pair, so the level ends with a bonus of 1680, and 1760 beats the goal of 1000. A
// hammer tapped meanwhile must not open its panel.
TEST_F(ZazPlay, TapsAndPropsWaitForAPopAndForTheLevelsEnd) {
    continueWith(boardOf({"00001", "23"}), 1, 0);
    tapGem({0, 0});
    tapGem({0, 3});
    EXPECT_EQ(user().score, 80);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("剩余 3  个宝石"); }));
    tapProp(2);
    tapGem({1, 0});
    EXPECT_FALSE(player.sees("锤子"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("目标：3000 分"); }, 8));
    EXPECT_EQ(user().score, 80 + 1680);
}

// The saved run has its level, a level start of 700 and a paid hammer; the product run in between
// starts at level 1 and must overwrite none of them.
TEST_F(ZazPlay, AProductIsWonInARunOfItsOwn) {
    continueWith(boardOf({"001"}), 2, 1200);
    user().set("prevScore", 700);
    tapProp(2);
    pay("购买");
    leave();
    playForAProduct();
    engine::settings().setInt("revive", 3);  // other games count theirs there, too
    open("PopHome");
    EXPECT_TRUE(player.waitFor([&] { return player.sees("已到第2关"); })) << player.texts();
    goOn();
    EXPECT_EQ(user().level, 2) << "the other run waits";
    EXPECT_EQ(the<Main>().gameState, GameState::propshHammer);
    EXPECT_EQ(user().number("prevScore"), 700);
    EXPECT_EQ(timesBought(PopPropsType::revive), 0);
}

TEST_F(ZazPlay, WhoLeavesARunForAProductKeepsItsScore) {
    open("PopHome");
    answers();
    user().best_score = 500;
    playForAProduct(600);
    EXPECT_EQ(user().best_score, 600);
}

TEST_F(ZazPlay, ARunThatAnOlderVersionHasSavedKeepsItsHammerAndItsLevelsStart) {
    engine::Json saved = engine::toTree(CacheData::of(boardOf({"001"}), 2, 1200)), older;
    // Copies just these six names, so whatever else CacheData writes is missing from the save.
    for (const char* name : {"level", "score", "changeColor", "resetBlock", "hammer", "blocks"})
        older.set(name, saved[name]);
    engine::settings().setText("CacheData", older.toText());
    setPropInHand(PopPropsType::hammer);
    open("PopHome");
    user().set("prevScore", 700);
    goOn();
    EXPECT_EQ(the<Main>().gameState, GameState::propshHammer);
    EXPECT_EQ(user().number("prevScore"), 700);
}

// The pair gives 20 and the one gem left 1920. The run is left two seconds after the pop and again
// as soon as level 2 is reached; the total must still be 1940, on a full new board.
TEST_F(ZazPlay, LeavingAtALevelsEndOrBannerNeitherLosesNorRepeatsTheBonus) {
    continueWith(boardOf({"001"}), 1, 0);
    tapGem({0, 0});
    player.wait(2);
    leave();
    goOn();
    ASSERT_TRUE(player.waitFor([&] { return user().level == 2; }, 8));
    leave();
    goOn();
    EXPECT_EQ(the<Main>().board.gems().size(), 100u);
    EXPECT_EQ(user().score, 1940);
    EXPECT_EQ(user().number("prevScore"), 1940);
}

// Leaving at 1200 already replaces the best score of 1000. Across that, the product run and the
// end forced by endRun(), just one request may go to PopGameOver.
TEST_F(ZazPlay, ARunThatWasLeftWithANewBestIsPaidOnce) {
    continueWith(boardOf({"001"}), 2, 1200);
    user().best_score = 1000;
    player.wait(0.2);
    newRequests();
    leave();
    EXPECT_EQ(user().best_score, 1200);
    answers();
    ASSERT_TRUE(player.tap("收下"));
    playForAProduct();
    open("PopHome");
    goOn();
    user().level = 3;
    the<Shell>().endRun({.delay = 0});
    answers();
    EXPECT_EQ(std::ranges::count_if(newRequests(), [](auto& e) { return e["path"].text().ends_with("/PopGameOver"); }),
              1);
}

// The pair's 20 and the 2000 for an empty board bring 980 to exactly 3000, the goal of level 2,
// which has to be exceeded. The revive costs 5 of 100 lucky gems and sets the score back to
// prevScore.
TEST_F(ZazPlay, AScoreEqualToTheGoalLosesAndAReviveGoesBackToTheLevelsStart) {
    continueWith(boardOf({"00"}), 2, 980);
    user().set("prevScore", 700);
    leave();
    goOn();
    tapGem({0, 0});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("复活"); }, 8));
    EXPECT_FALSE(GetCacheData());
    answers();
    player.wait(1);
    pay("复活");
    EXPECT_EQ(BaseUser::GetLuckyGems(), 95);
    EXPECT_EQ(user().score, 700);
    EXPECT_EQ(user().level, 2);
    EXPECT_EQ(the<Main>().gameState, GameState::running);
}

TEST_F(ZazPlay, NewBestPointsAreARecordAlsoWhereTheLevelIsNone) {
    continueWith(boardOf({"00"}), 2, 980);
    user().best_level = 2, user().best_score = 2000;
    tapGem({0, 0});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }, 8));
    player.wait(1.5);
    EXPECT_TRUE(player.sees("新纪录") && player.sees("3,000") && player.sees("上次最佳 2,000")) << player.texts();

    answers();
    pay("复活");
    // Beats the old best of 2000 but not the 3000 reached before the revive, so no record may be
    // shown.
    user().score = 2720;
    the<Shell>().endRun({.delay = 0});
    player.wait(1);
    EXPECT_FALSE(player.sees("新纪录")) << "the second life has cost it: " << player.texts();
}

TEST_F(ZazPlay, PropsActOnlyWhenPaidAndThreeTimesAGame) {
    continueWith(boardOf({"0123", "0234", "1"}), 1, 0);
    tapProp(2);
    fault("error");
    pay("购买");
    EXPECT_EQ(the<Main>().gameState, GameState::pause);
    pay("购买");
    // The hammer strikes at the second tap on the same cell: {2, 0} is merely chosen, then {1, 3}
    // is chosen and struck, for scoreOf(1) = 5.
    for (Index cell : {Index{2, 0}, {1, 3}, {1, 3}}) tapGem(cell);
    player.wait(0.5);
    EXPECT_EQ(user().score, 5);

    tapProp(0);
    pay("购买");
    tapGem({0, 3});
    player.wait(1);
    player.tapAt(player.at(*the<PopProps>().object().find("Picker")->childAt(4)));
    player.wait(1.1);
    EXPECT_EQ(the<Main>().board, boardOf({"0124", "023", "1"}));

    for (int i = 0; i < 3; ++i) tapProp(1), pay("购买");
    tapProp(1);
    EXPECT_EQ(toasts.back(), "本次变换道具已全部用完！");
    // One hammer, one colour change and three shuffles at 2 each; the failed payment took nothing.
    EXPECT_EQ(BaseUser::GetLuckyGems(), 90);
}

TEST_F(ZazPlay, APaidHammerIsStillInHandAfterLeavingUntilItIsUsed) {
    continueWith(boardOf({"0012"}), 1, 0);
    tapProp(2);
    pay("购买");
    // In the first round the two taps spend the hammer on the 1. In the second they meet the lone
    // 2 that has fallen into its place, with no hammer in hand, so the score stays 5.
    for (auto expected : {GameState::propshHammer, GameState::running}) {
        leave();
        goOn();
        EXPECT_EQ(the<Main>().gameState, expected);
        tapGem({0, 2});
        tapGem({0, 2});
        player.wait(0.5);
    }
    EXPECT_EQ(user().score, 5);
}

TEST_F(ZazPlay, WhoIsGoneBeforeHisHammerIsPaidHasHisGemsBack) {
    continueWith(boardOf({"0012"}), 1, 0);
    tapProp(2);
    player.wait(0.5);
    // Holds the payment's answer back until the player has left the run, so that it finds nobody
    // to take up the hammer.
    engine::http().holdAnswers = true;
    ASSERT_TRUE(player.tap("购买"));
    player.wait(21);  // the veil has gone
    ASSERT_TRUE(player.tap("关闭"));
    player.wait(0.5);
    leave();
    engine::http().holdAnswers = false;
    answers();
    EXPECT_EQ(toasts.back(), "购买失败！");
    EXPECT_EQ(BaseUser::GetLuckyGems(), 100);
    goOn();
    tapProp(2);
    pay("购买");
    EXPECT_EQ(the<Main>().gameState, GameState::propshHammer);
    EXPECT_EQ(BaseUser::GetLuckyGems(), 98);
    EXPECT_EQ(accountNow()["gem"].toDecimal(), 98);
}

TEST_F(ZazPlay, ABoardThatAPropLeftWithoutAPairEndsAtTheNextTap) {
    continueWith(boardOf({"00"}), 1, 0);
    // Leaves a 1 below a 0 without a pop. The next tap finds no pair on the board and ends the
    // level; two gems left pay 1820, enough for level 1.
    the<Main>().recolor({0, 0}, 1);
    tapGem({0, 0});
    EXPECT_TRUE(player.waitFor([&] { return user().level == 2; }, 8));
}

TEST_F(ZazPlay, ABrokenSavedBoardIsNone) {
    // Text that is no JSON, an object without fields, and a board of a single cell.
    for (const char* text : {"{", "{}", R"({"level":2,"blocks":[[1]]})"}) {
        engine::settings().setText("CacheData", text);
        EXPECT_FALSE(GetCacheData()) << text;
    }
}

}  // namespace Tovani::Game::Eliminate::ZAZ
