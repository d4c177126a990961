/*
 * Plays the game through its interface, from the home screen to a running level, and checks what
 * is sent, saved and shown afterwards. Both tests begin with `startAfter`, which sets how many
 * beginner levels count as passed.
 */
#include "tests/games/play_test.h"
#include "engine/data/settings.h"
#include "games/brain/ls/loop_board.h"

namespace Tovani::Game::test {

struct LsPlay : Tovani::test::PlayTest {
    void startAfter(int passed) {
        open("ZoverEvur");
        player.wait(0.5);
        user().set("beginner_best_level", passed);
        ASSERT_TRUE(player.tap("初级"));
        player.wait(0.5);
        ASSERT_TRUE(player.tap("继续闯关"));
        player.wait(1);
        // This prompt doesn't have to appear, so it is answered only when seen.
        if (player.sees("接旨")) player.tap("接旨");
        ASSERT_TRUE(player.waitFor([&] { return scene() == "VerizMain" && the<Shell>().playing(); }));
        player.wait(0.5);
    }
};

TEST_F(LsPlay, TheLastLevelReportsTheNextNumberAndLeadsToTheList) {
    startAfter(39);
    const auto& board = the<Brain::LS::LoopBoard>();
    for (Index cell : board.game.listBlocks.cells())
        for (int i = 0; i < 3 && !board.game.isRight(cell); ++i) {
            player.tapAt(player.at(board, board.layout.centre(cell)));
            player.wait(0.25);
        }
    ASSERT_TRUE(player.tap("选关"));
    const auto report = sent("RudirGameOver")["body"];
    EXPECT_EQ(report["beginner_best_level"].toInt(), 40);
    EXPECT_EQ(report["level"].toInt(), 41);
    EXPECT_TRUE(player.waitFor([&] { return scene() == "VodorOdodidOzadi"; }));
}

TEST_F(LsPlay, AHintIsSavedAtOnceAndWithoutOneTheShopOpens) {
    startAfter(20);
    user().set("hint", 1);
    // Stores the 1 first, so that the 0 found below must come from a save made by using the hint.
    the<Shell>().save();
    ASSERT_TRUE(player.tap("提示 1") && player.tap("使用提示"));
    // With -1 as the default, a missing number can't pass for a saved 0.
    EXPECT_EQ(engine::Json::parse(engine::settings().getText("VerizUser")).value()["hint"].toInt(-1), 0);
    player.wait(0.5);
    ASSERT_TRUE(player.tap("提示 0") && player.tap("获取提示"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("提示商店"); }));
    EXPECT_EQ(user().number("hint"), 0);
}

}  // namespace Tovani::Game::test
