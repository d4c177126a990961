/*
 * Checks the sliding board's rules on bare boards, then plays whole tables in an opened scene with
 * a simulated player. The play tests find buttons by their labels, let the shared solver finish
 * the picture, and compare the level on show with the one sent and the one kept in the user.
 */
#include <gtest/gtest.h>

#include "app/play/sliding_player.h"
#include "games/puzzles/slidingpuzzle/manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::SlidingPuzzle {

// One seeded random deals all the boards in turn, so a failure comes back the same on the next
// run.
TEST(SlidingRules, EveryDealIsUnsolvedAndCanBeSolved) {
    engine::Random random(4);
    for (int size : {2, 2, 2, 2, 2, 2, 2, 2, 3, 3, 3, 3, 4, 4, 4, 5, 5}) {
        SlidingBoard board(size);
        board.deal(random);
        EXPECT_FALSE(board.done());
        EXPECT_FALSE(board.hasMainTile(size * size - 1));
        for (int square : app::slidingSolution(board)) ASSERT_TRUE(board.move(square));
        EXPECT_TRUE(board.done()) << size;
    }
}

// Squares count from 0, row by row. The gap is at 3, where the second row starts: 2 is next to it
// by number but ends the row above, while 4 is truly beside it.
TEST(SlidingRules, TheEndOfARowIsNotBesideTheStartOfTheNext) {
    SlidingBoard board(3, {1, 2, 3, 0, 4, 5, 6, 7, 8});
    EXPECT_FALSE(board.move(2));
    EXPECT_TRUE(board.move(4));
}

using DuckPlayTest = test::PlayTest;

TEST_F(DuckPlayTest, PastTheLastPictureLevelsCountOnAndEachCountsOnce) {
    open("SlidingPuzzleMain");
    player.wait(1);
    user().level = 5;
    ASSERT_TRUE(player.tap("开始"));
    app::solveSlidingTable(player);
    const auto& table = the<SlidingPuzzleManager>();
    // Taps on a finished board must neither disturb it nor count the level again: from 5 it goes
    // to 6 and no further.
    for (int square : {7, 8, 7, 8}) player.tapAt(player.at(table, table.placeOf(square)));
    EXPECT_TRUE(table.board().done());
    ASSERT_TRUE(player.waitFor([&] { return player.sees("LEVEL:6"); }));
    EXPECT_EQ(sent("SlidingPuzzleGameOver")["body"]["level"].toInt(), 6);

    // Playing the picture again, even after a second restart, stays at level 6 and adds nothing.
    ASSERT_TRUE(player.tap("重玩"));
    player.key("escape");
    ASSERT_TRUE(player.tap("重来"));
    player.wait(1);
    EXPECT_EQ(the<Shell>().hud().own.score, "- Level 6 -");
    app::solveSlidingTable(player);
    EXPECT_TRUE(the<SlidingPuzzleManager>().board().done());
    EXPECT_EQ(user().level, 6);
}

TEST_F(DuckPlayTest, ANewPhoneGoesOnAfterTheAccountsPictures) {
    answerWith(R"({"best_level":3})");
    open("SlidingPuzzleMain");
    answers();
    player.wait(1);
    EXPECT_TRUE(player.sees("- Level 4 -"));
    ASSERT_TRUE(player.tap("开始"));
    app::solveSlidingTable(player);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("LEVEL:4"); }));
}

}  // namespace Tovani::Game::SlidingPuzzle
