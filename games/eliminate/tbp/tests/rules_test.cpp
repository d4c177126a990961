/*
 * Tests the rules without a screen. Each case builds a game or a board, sets its public fields to
 * reach a situation, and moves time on by frames or seconds. Since drop() returns only when the
 * next brick is there or the run has ended, the checks after it see the rows already settled. The
 * random source is shared by the tests, so no expectation may depend on which bricks it deals.
 */
#include <gtest/gtest.h>

#include "games/eliminate/tbp/rules.h"
#include "tests/games/advance.h"

using namespace Tovani::Game::Eliminate::TBP;
using Tovani::Game::advanceFor;

namespace {

constexpr float frame = 1 / 60.f;
constexpr int upright = 5, square = 6;

Brick cell(int x, int y) { return {.brickPos = {x, y}}; }

/// Drops a brick with its origin over a column and plays until the next one is there.
void drop(MainManager& manager, Brick brick, int column) {
    // Replaces whatever brick is in hand, so the caller and not the random source decides what
    // falls.
    manager.currentBrick = brick.moved(column, 19);
    manager.moveFlash();
    while (manager.currentBrick && manager.gameState == GameState::PLAYING) manager.advance(frame);
    // No brick is in hand while rows are cleared and others fall. The limit of 600 frames, ten
    // seconds, keeps a test from hanging if the next one never comes.
    for (int i = 0; i < 600 && !manager.currentBrick && manager.gameState == GameState::PLAYING; ++i)
        manager.advance(frame);
}

Level level(std::vector<std::string> bricks, int time = 300) { return {std::move(bricks), time, 1}; }

int count(MainManager& manager, Event::Kind kind) {
    int n = 0;
    // Takes the whole list, so events of other kinds are lost too, and the next count starts from
    // here.
    for (const Event& event : manager.takeEvents()) n += event.kind == kind;
    return n;
}

engine::Random source{7};

}  // namespace

TEST(TbpRules, TurningAtASidePushesTheBrickBackOntoTheBoard) {
    const Board empty;
    // The turned brick is four wide. It has to cover columns 0 to 3 at the left side and end at
    // column 9 at the right, which one fixed offset from its column couldn't do.
    const Brick left = empty.rotate(Brick::spawnBrick(upright).moved(0, 5));
    EXPECT_EQ(left.left(), 0);
    EXPECT_EQ(left.right(), 3);
    EXPECT_EQ(left.top(), 6);
    EXPECT_EQ(empty.rotate(Brick::spawnBrick(upright).moved(9, 5)).right(), 9);
    // Only the sides push a brick back; a turn that would go below the floor is refused.
    EXPECT_FALSE(empty.canRotate(Brick::spawnBrick(4).turned().turned().moved(4, 0))) << "through the floor";
}

TEST(TbpRules, AHeldSideMovesAtOnceThenAfterAFifthThenEveryTenth) {
    MainManager manager(source, 1);
    manager.startMoveLeft();
    // No time has passed yet: the first step belongs to the start of the move itself.
    EXPECT_EQ(count(manager, Event::moved), 1);
    std::vector<int> moves;
    for (int i = 0; i < 40; ++i) {
        manager.advance(frame);
        if (count(manager, Event::moved)) moves.push_back(i);
    }
    ASSERT_GE(moves.size(), 2u);
    // At 60 frames a second, 12 frames are the fifth of a second before the repeat, and 6 are the
    // tenth between further steps.
    EXPECT_NEAR(moves[0], 12, 1);
    EXPECT_NEAR(moves[1] - moves[0], 6, 1);
}

TEST(TbpRules, ABrickOnTheFloorStaysInHandForHalfASecondAfterItsLastMove) {
    MainManager manager(source, 1);
    manager.currentBrick = Brick::spawnBrick(square).moved(4, 0);
    // The four waits add up to 1.6 seconds, yet the brick stays in hand because each move starts
    // its half second anew.
    for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(i % 2 ? manager.moveRight() : manager.moveLeft());
        advanceFor(manager, 0.4f);
        ASSERT_TRUE(manager.currentBrick);
    }
    // 0.4 seconds have gone since the last move. With the pause left out, 0.05 more makes 0.45,
    // still in hand; another 0.1 makes 0.55, and the brick has landed.
    manager.onPauseClick();
    advanceFor(manager, 5);
    manager.onResumeClick();
    advanceFor(manager, 0.05f);
    EXPECT_TRUE(manager.currentBrick) << "a pause takes no time from it";
    advanceFor(manager, 0.1f);
    EXPECT_FALSE(manager.currentBrick);
}

TEST(TbpRules, OneHoldForEachBrick) {
    MainManager manager(source, 1);
    const int first = manager.currentBrick->brickType, next = manager.nextBrick;
    manager.onHoldClick();
    EXPECT_EQ(manager.holdBrick, first);
    EXPECT_EQ(manager.currentBrick->brickType, next);
    manager.takeEvents();
    // The brick that came by the exchange can't be exchanged back; the held one must stay as it
    // is.
    manager.onHoldClick();
    EXPECT_EQ(manager.holdBrick, first);
    EXPECT_EQ(count(manager, Event::cantHold), 1);
    drop(manager, Brick::spawnBrick(first), 5);
    // The drop has brought a new brick, which could be held, so its kind is set to that of the
    // held one to reach the other reason for a refusal.
    manager.currentBrick->brickType = first;
    manager.onHoldClick();
    EXPECT_EQ(count(manager, Event::cantHold), 1) << "the same kind is not exchanged";
}

TEST(TbpRules, MoreRowsAtOnceAreWorthMoreAndRaiseTheDifficulty) {
    const std::string gap = "xxxxxxxxx ";
    const int points[] = {1, 3, 5, 8};
    for (int rows = 1; rows <= 4; ++rows) {
        MainManager manager(source, 1);
        manager.board = Board::spawnStaticBrick(std::vector(rows, gap));
        // One point short of the first step at 10, so even a single row raises the difficulty. Two
        // rows give 9 + 3 = 12 and leave 2 for the next step.
        manager.goal = 9;
        drop(manager, Brick::spawnBrick(upright), 9);
        EXPECT_EQ(manager.score, points[rows - 1]);
        EXPECT_EQ(manager.line, rows);
        EXPECT_EQ(manager.difficulty, 2);
        EXPECT_EQ(manager.goal, 9 + points[rows - 1] - 10) << "what is over counts for the next step";
        EXPECT_EQ(manager.levelGoal, 12);
        // The block is number 1 and the dropped brick number 2. The brick is four high, so after
        // one cleared row its top is in row 2, and after four nothing of it is left.
        EXPECT_EQ(manager.board.top(2), rows < 4 ? 3 - rows : Board::gone);
    }
    EXPECT_NEAR(calculateSpeed(2), 0.805f, 1e-5f);
    EXPECT_NEAR(calculateSpeed(30), 0.02f, 1e-5f);
}

TEST(TbpRules, ARunEndsAboveTheBoardUnlessTheBrickFillsARow) {
    for (const bool fills : {false, true}) {
        MainManager manager(source, 1);
        manager.board.add(cell(4, 19));
        // The square takes columns 4 and 5, so these eight cells leave just its place free in row
        // 20.
        for (int x = 0; x < 10; ++x)
            if (fills && x != 4 && x != 5) manager.board.add(cell(x, 20));
        // The extra 5 rows let the square start above the cells in row 20 instead of inside them.
        drop(manager, Brick::spawnBrick(square).moved(0, 5), 4);
        EXPECT_EQ(manager.gameState, fills ? GameState::PLAYING : GameState::ENDGAME);
    }
}

TEST(TbpRules, WhatIsLeftOfABrickFallsAsOne) {
    Board board;
    // The brick covers rows 1 to 4. Without row 2 it has cells in rows 1, 3 and 4, which fall one
    // row together, gap included, to 0, 2 and 3; then the floor stops them.
    const int brick = board.add(Brick::spawnBrick(upright).moved(0, 2));
    board.removePart(std::vector{2});
    EXPECT_EQ(board.looseBricks(), std::vector{brick});
    EXPECT_TRUE(board.checkAndFall(brick));
    EXPECT_FALSE(board.checkAndFall(brick));
    EXPECT_EQ(board.top(brick), 3);
}

TEST(TbpRules, InAChallengeFallsMayFillMoreRows) {
    MainManager manager(source, level({"xxxxxxxxx ", "xxxxxxxx x"}));
    manager.board.add(Brick::spawnBrick(upright).moved(8, 3));  // stands on the upper row, over the gap of the lower
    // The dropped brick fills the upper row. When that is gone, the brick in column 8 falls into
    // the gap of the lower row and completes it, for one point each.
    drop(manager, Brick::spawnBrick(upright), 9);
    EXPECT_EQ(manager.line, 2);
    EXPECT_EQ(manager.score, 2);
    EXPECT_TRUE(manager.completed);
}

TEST(TbpRules, ATallBlockRisesAsItsRowsGo) {
    std::vector<std::string> rows(15, "xxx       ");
    rows[0] = "xxxxxxxxx ";
    MainManager manager(source, level(rows));
    // Fifteen rows reach from -3 to 11, so three of them wait below the floor.
    EXPECT_EQ(manager.board.top(1), 11);
    EXPECT_EQ(manager.board.bottom(1), -3);
    // A column of eleven cells carries the dropped brick up to row 11, where the block's top row
    // has its gap.
    for (int y = 0; y < 11; ++y) manager.board.add(cell(9, y));
    drop(manager, Brick::spawnBrick(upright), 9);
    advanceFor(manager, 0.3f);
    EXPECT_EQ(manager.line, 1);
    EXPECT_EQ(manager.board.top(1), 11);
    // Losing the top row leaves 14 rows; the block is lifted by one, so its top is back at 11 and
    // only two rows are still below.
    EXPECT_EQ(manager.board.bottom(1), -2);
}

TEST(TbpRules, ALastBrickThatLandedInTimeStillCounts) {
    MainManager manager(source, level({"xxxxxxxxx "}, 10));
    manager.currentBrick = Brick::spawnBrick(upright).moved(9, 1);
    // Leaves 0.55 seconds, just enough for the half second that a brick on the floor stays in
    // hand. At 10.05 no time remains, but the run stays open until the landed brick's row has been
    // looked at.
    manager.passTime = 9.45f;
    advanceFor(manager, 0.6f);
    EXPECT_EQ(manager.remainTime(), 0);
    EXPECT_EQ(manager.gameState, GameState::PLAYING);
    advanceFor(manager, 2);
    EXPECT_EQ(manager.gameState, GameState::ENDGAME);
    EXPECT_TRUE(manager.completed);
    // The level is won after its time has run out, and still only one end may be told.
    EXPECT_EQ(count(manager, Event::ended), 1);

    // The counterpart: nobody moves a brick here, the row keeps its gap, and the same time limit
    // ends the run as lost.
    MainManager late(source, level({"xxxxxxxxx "}, 10));
    advanceFor(late, 11);
    EXPECT_EQ(late.gameState, GameState::ENDGAME);
    EXPECT_FALSE(late.completed);
}
