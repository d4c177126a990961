#include <gtest/gtest.h>

#include "games/eliminate/tbp/rules.h"

using namespace Tovani::Game::Eliminate::TBP;

namespace {

constexpr float frame = 1 / 60.f;
constexpr int upright = 5, square = 6;

Brick cell(int x, int y) { return {.x = x, .y = y}; }

void play(Round& round, float seconds) {
    for (int i = 0; i < int(seconds / frame + 0.5f); ++i) round.advance(frame);
}

/// Drops a brick with its origin over a column and plays until the next one is there.
void drop(Round& round, Brick brick, int column) {
    round.currentBrick = brick.moved(column, 19);
    round.moveFlash();
    while (round.currentBrick && round.gameState == GameState::PLAYING) round.advance(frame);
    for (int i = 0; i < 600 && !round.currentBrick && round.gameState == GameState::PLAYING; ++i) round.advance(frame);
}

Level level(std::vector<std::string> bricks, int time = 300) { return {std::move(bricks), time, 1}; }

int count(Round& round, Event::Kind kind) {
    int n = 0;
    for (const Event& event : round.takeEvents()) n += event.kind == kind;
    return n;
}

engine::Random source{7};

}  // namespace

TEST(TbpRules, TurningAtASidePushesTheBrickBackOntoTheBoard) {
    const Board empty;
    const Brick left = empty.rotate(Brick::spawnBrick(upright).moved(0, 5));
    EXPECT_EQ(left.left(), 0);
    EXPECT_EQ(left.right(), 3);
    EXPECT_EQ(left.top(), 6);
    EXPECT_EQ(empty.rotate(Brick::spawnBrick(upright).moved(9, 5)).right(), 9);
    EXPECT_FALSE(empty.canRotate(Brick::spawnBrick(4).turned().turned().moved(4, 0))) << "through the floor";
}

TEST(TbpRules, AHeldSideMovesAtOnceThenAfterAFifthThenEveryTenth) {
    Round round(source, 1);
    round.startMove(-1);
    EXPECT_EQ(count(round, Event::moved), 1);
    std::vector<int> moves;
    for (int i = 0; i < 40; ++i) {
        round.advance(frame);
        if (count(round, Event::moved)) moves.push_back(i);
    }
    ASSERT_GE(moves.size(), 2u);
    EXPECT_NEAR(moves[0], 12, 1);
    EXPECT_NEAR(moves[1] - moves[0], 6, 1);
}

TEST(TbpRules, ABrickOnTheFloorStaysInHandForHalfASecondAfterItsLastMove) {
    Round round(source, 1);
    round.currentBrick = Brick::spawnBrick(square).moved(4, 0);
    for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(round.slide(i % 2 ? 1 : -1));
        play(round, 0.4f);
        ASSERT_TRUE(round.currentBrick);
    }
    round.onPauseClick();
    play(round, 5);
    round.onResumeClick();
    play(round, 0.05f);
    EXPECT_TRUE(round.currentBrick) << "a pause takes no time from it";
    play(round, 0.1f);
    EXPECT_FALSE(round.currentBrick);
}

TEST(TbpRules, OneHoldForEachBrick) {
    Round round(source, 1);
    const int first = round.currentBrick->brickType, next = round.nextBrick;
    round.onHoldClick();
    EXPECT_EQ(round.holdBrick, first);
    EXPECT_EQ(round.currentBrick->brickType, next);
    round.takeEvents();
    round.onHoldClick();
    EXPECT_EQ(round.holdBrick, first);
    EXPECT_EQ(count(round, Event::cantHold), 1);
    drop(round, Brick::spawnBrick(first), 5);
    round.currentBrick->brickType = first;
    round.onHoldClick();
    EXPECT_EQ(count(round, Event::cantHold), 1) << "the same kind is not exchanged";
}

TEST(TbpRules, MoreRowsAtOnceAreWorthMoreAndRaiseTheDifficulty) {
    const std::string gap = "xxxxxxxxx ";
    const int points[] = {1, 3, 5, 8};
    for (int rows = 1; rows <= 4; ++rows) {
        Round round(source, 1);
        round.board = Board(std::vector(rows, gap));
        round.goal = 9;
        drop(round, Brick::spawnBrick(upright), 9);
        EXPECT_EQ(round.score, points[rows - 1]);
        EXPECT_EQ(round.line, rows);
        EXPECT_EQ(round.difficulty, 2);
        EXPECT_EQ(round.goal, 9 + points[rows - 1] - 10) << "what is over counts for the next step";
        EXPECT_EQ(round.levelGoal, 12);
        EXPECT_EQ(round.board.top(2), rows < 4 ? 3 - rows : Board::gone);
    }
    EXPECT_NEAR(calculateSpeed(2), 0.805f, 1e-5f);
    EXPECT_NEAR(calculateSpeed(30), 0.02f, 1e-5f);
}

TEST(TbpRules, ARunEndsAboveTheBoardUnlessTheBrickFillsARow) {
    for (const bool fills : {false, true}) {
        Round round(source, 1);
        round.board.add(cell(4, 19));
        for (int x = 0; x < 10; ++x)
            if (fills && x != 4 && x != 5) round.board.add(cell(x, 20));
        drop(round, Brick::spawnBrick(square).moved(0, 5), 4);
        EXPECT_EQ(round.gameState, fills ? GameState::PLAYING : GameState::ENDGAME);
    }
}

TEST(TbpRules, WhatIsLeftOfABrickFallsAsOne) {
    Board board;
    const int brick = board.add(Brick::spawnBrick(upright).moved(0, 2));
    board.empty(std::vector{2});
    EXPECT_EQ(board.looseBricks(), std::vector{brick});
    EXPECT_TRUE(board.fall(brick));
    EXPECT_FALSE(board.fall(brick));
    EXPECT_EQ(board.top(brick), 3);
}

TEST(TbpRules, InAChallengeFallsMayFillMoreRows) {
    Round round(source, level({"xxxxxxxxx ", "xxxxxxxx x"}));
    round.board.add(Brick::spawnBrick(upright).moved(8, 3));  // stands on the upper row, over the gap of the lower
    drop(round, Brick::spawnBrick(upright), 9);
    EXPECT_EQ(round.line, 2);
    EXPECT_EQ(round.score, 2);
    EXPECT_TRUE(round.completed);
}

TEST(TbpRules, ATallBlockRisesAsItsRowsGo) {
    std::vector<std::string> rows(15, "xxx       ");
    rows[0] = "xxxxxxxxx ";
    Round round(source, level(rows));
    EXPECT_EQ(round.board.top(1), 11);
    EXPECT_EQ(round.board.bottom(1), -3);
    for (int y = 0; y < 11; ++y) round.board.add(cell(9, y));
    drop(round, Brick::spawnBrick(upright), 9);
    play(round, 0.3f);
    EXPECT_EQ(round.line, 1);
    EXPECT_EQ(round.board.top(1), 11);
    EXPECT_EQ(round.board.bottom(1), -2);
}

TEST(TbpRules, ALastBrickThatLandedInTimeStillCounts) {
    Round round(source, level({"xxxxxxxxx "}, 10));
    round.currentBrick = Brick::spawnBrick(upright).moved(9, 1);
    round.passTime = 9.45f;
    play(round, 0.6f);
    EXPECT_EQ(round.remainTime(), 0);
    EXPECT_EQ(round.gameState, GameState::PLAYING);
    play(round, 2);
    EXPECT_EQ(round.gameState, GameState::ENDGAME);
    EXPECT_TRUE(round.completed);
    EXPECT_EQ(count(round, Event::ended), 1);

    Round late(source, level({"xxxxxxxxx "}, 10));
    play(late, 11);
    EXPECT_EQ(late.gameState, GameState::ENDGAME);
    EXPECT_FALSE(late.completed);
}
