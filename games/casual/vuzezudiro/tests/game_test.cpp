/*
 * Checks the rules on a bare GameplayControl, and the scene through a simulated player. The rules
 * tests use a seeded random source, put blocks by hand where exact places matter and pass time in
 * small steps. The play tests tap through start, loss, continue and leaving, and write numbers
 * straight into the board and the user to reach a state quickly.
 */
#include <gtest/gtest.h>

#include "games/casual/vuzezudiro/field.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::VuzeZudiro {
namespace {

class VuzeZudiroRules : public testing::Test {
protected:
    engine::Random random{1};
    GameplayControl board{random};
    VuzeZudiroRules() { board.StartNewGame(0); }

    Block& put(int id, Cell cell) { return board.listAllBlocks.emplace_back(id, cell, cell.centre()); }
    int idAt(Cell cell) const { return board.blockAt(cell) ? board.blockAt(cell)->id : 0; }
    // Small steps matter: one advance(), however long, starts a fall of one cell at most.
    void pass(float seconds) {
        for (; seconds > 0; seconds -= 0.02f) board.advance(0.02f);
    }
};

TEST_F(VuzeZudiroRules, ABlockStopsAtAnotherNumberGoesRoundItAndMergesFromAbove) {
    board.listAllBlocks.clear();
    put(19, {0, 0}), put(3, {2, 0}), put(19, {4, 0});
    ASSERT_TRUE(board.press({0, 0}));
    board.MoveBlockSelected({2, 0});
    EXPECT_NEAR(board.selected()->at.x, 2 - 0.94f, 1e-3);
    // One row up, the 19 is more than 0.8 aside from the 3 and passes over it. It then stops 0.61
    // above its equal, just outside the merge reach of 0.6.
    for (Vec2 to : {Vec2{4, 1}, {4, 0.61f}}) board.MoveBlockSelected(to);
    EXPECT_EQ(board.score, 0);
    board.MoveBlockSelected({4, 0.59f});
    EXPECT_EQ(board.score, 19);
    EXPECT_EQ(idAt({4, 0}), 19);
    EXPECT_FALSE(board.selected());
}

TEST_F(VuzeZudiroRules, APairRestsOnOneSupportUntilAMergePartsIt) {
    board.listAllBlocks.clear();
    Block &left = put(2, {1, 3}), &right = put(2, {2, 3});
    left.attachedTo = &right, right.attachedTo = &left;
    put(5, {1, 0}), put(2, {3, 0});
    pass(1);
    // The 5 under the left half holds up both.
    ASSERT_EQ(idAt({2, 1}), 2);
    board.press({1, 1});
    // The right half meets the 2 in column 3, which becomes a 3; the left half, now alone, drops
    // to the floor.
    for (Vec2 to : {Vec2{2, 1}, {2, 0}}) board.MoveBlockSelected(to);
    pass(1);
    EXPECT_EQ(idAt({3, 0}), 3);
    EXPECT_EQ(idAt({2, 0}), 2);
}

TEST_F(VuzeZudiroRules, TheTideWaitsForTheFingerAndEndsARunAtAFullColumn) {
    pass(1);
    board.press({5, 1});
    // Longer than the 22 s interval, yet no line comes while a block is held.
    pass(30);
    EXPECT_EQ(board.height(), 2);
    board.release();
    // The overdue line comes soon after the release, then one every 22 s plus 0.2 s of calm: 2 + 6
    // = 8 rows, full but not yet lost.
    pass(5 * 22.2f + 2);
    EXPECT_EQ(board.height(), 8);
    EXPECT_EQ(board.state, GameState::PLAYING);
    pass(22);
    ASSERT_EQ(board.state, GameState::LOSE);
    board.Continue();
    pass(1);
    EXPECT_EQ(board.height(), 6);
    // 48 blocks less the two rows of 6 washed away.
    EXPECT_EQ(board.listAllBlocks.size(), 36u);
}

TEST_F(VuzeZudiroRules, WildDraggingLeavesEveryBlockInACellOfItsOwn) {
    // Partly outside the board, so that presses can miss and drags run into the edges.
    const auto anywhere = [&] { return Vec2{random.range(-1.0f, 6.0f), random.range(-1.0f, 8.0f)}; };
    for (int drag = 0; drag < 1500; ++drag) {
        if (board.state == GameState::LOSE) board.StartNewGame(15);
        board.press(anywhere());
        for (int move = 0; move < 4; ++move) board.MoveBlockSelected(anywhere()), pass(0.04f);
        board.release();
        pass(random.range(0.0f, 0.5f));
        for (const Block& block : board.listAllBlocks) {
            // blockAt() gives the first block found in a cell, so a second one in the same cell
            // would fail here.
            ASSERT_EQ(board.blockAt(block.cell), &block);
            ASSERT_TRUE(engine::Rect(0, 0, 5, 7).contains(block.cell.centre()));
            ASSERT_TRUE(!block.attachedTo || distance(block.cell.centre(), block.attachedTo->cell.centre()) == 1);
        }
    }
}

TEST_F(VuzeZudiroRules, TheTideBringsWhatWasShown) {
    for (int line = 0; line < 4; ++line) {
        board.levelMax += 3;
        std::vector<int> shown, brought;
        for (int x = 0; x < GameplayControl::boardW; ++x) shown.push_back(board.nextLine(x));
        board.AddNewLine();
        // The cells change at once and only `at` glides, so no time has to pass.
        for (int x = 0; x < GameplayControl::boardW; ++x) brought.push_back(idAt({x, 0}));
        EXPECT_EQ(brought, shown);
    }
}

TEST_F(VuzeZudiroRules, ANumberToStartFromIsNotYetReached) {
    board.StartNewGame(10);
    EXPECT_LE(board.largest, 2);
}

using VuzeZudiroPlay = test::PlayTest;

TEST_F(VuzeZudiroPlay, AStartLevelMustBeEarnedAndAnUnansweredContinueEndsTheRun) {
    open("DragMain");
    answers();
    player.wait(0.5);
    user().best_level = 12;
    // A best of 12 opens 10 but not 15, so the refused second tap leaves 10 chosen.
    ASSERT_TRUE(player.tap("10") && player.tap("15") && player.tap("开始"));
    GameplayControl& board = the<Field>().board;
    EXPECT_EQ(board.levelMax, 10);
    user().best_score = 900;
    board.levelMax = 13, board.score = 40;
    // Six lines on top of the first two fill the pool, and the seventh loses.
    for (int line = 0; line < 7; ++line) board.AddNewLine();
    ASSERT_TRUE(player.waitFor([&] { return player.sees("继续玩"); }));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }, 8));
    EXPECT_EQ(user().level, 13);
    EXPECT_TRUE(player.sees("新的最大数字") && player.sees("最佳 13")) << player.texts();

    ASSERT_TRUE(player.tap("再来一次"));
    player.wait(0.5);
    const int plays = user().play;
    for (int line = 0; line < 7; ++line) the<Field>().board.AddNewLine();
    player.wait(0.2);
    player.key("escape");  // nobody leaves a lost run by the pause
    ASSERT_TRUE(player.waitFor([&] { return player.sees("继续玩"); }));
    // Pausing the app while the offer is open ends the run.
    the<Shell>().onAppPause(true);
    EXPECT_EQ(user().play, plays + 1);
    the<Shell>().onAppPause(false);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
    EXPECT_FALSE(player.sees("继续玩"));
    EXPECT_EQ(user().level, 0) << "nothing was merged";
}

TEST_F(VuzeZudiroPlay, WhoLeavesIsPaidForTheNumberThatHeHasMadeAndMayStartFromIt) {
    // Sets the user along with the board, as a merge does through show(): onRunLeft() reads the
    // user, end() the board.
    const auto makeNumber = [this](int number) {
        the<Field>().board.score = user().score = 40;
        the<Field>().board.levelMax = user().level = number;
    };
    open("DragMain");
    answers();
    player.wait(0.5);
    user().best_score = 900;
    ASSERT_TRUE(player.tap("开始"));
    makeNumber(10);
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    answers();
    EXPECT_EQ(sent("VuzeZudiroGameOver")["body"]["action"].toInt(), 1);
    ASSERT_TRUE(player.tap("收下")) << player.texts();
    player.wait(0.5);
    ASSERT_TRUE(player.tap("10") && player.tap("开始"));
    EXPECT_EQ(the<Field>().board.levelMax, 10);

    makeNumber(12);
    the<Shell>().onAppPause(true);
    EXPECT_EQ(carriedByKept("Drag", "action"), 1) << "the phone may end the app now";
    EXPECT_EQ(user().best_level, 10) << "the run may still end with it";
    ASSERT_TRUE(player.tap("离开"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("新的最大数字") && player.sees("12"); })) << player.texts();
    answers();
    EXPECT_EQ(sent("VuzeZudiroGameOver")["body"]["action"].toInt(), 1);
}

}  // namespace
}  // namespace Tovani::Game::Casual::VuzeZudiro
