/*
 * Checks the stored level data and the solver that plays it. The levels are read in order, so that
 * each can be compared with the one before, and then played by the solver. The second test tries
 * every kind of brick in four turns on an empty board.
 */
#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "games/eliminate/tbp/generator/solver.h"

using namespace Tovani::Game::Eliminate::TBP;

TEST(TbpLevels, EachIsWellFormedAndCanBeClearedInTime) {
    int difficulty = 1;
    for (int number = 1; number <= levelCount; ++number) {
        SCOPED_TRACE(number);
        const auto text = engine::readTextAsset("Data/level_" + std::to_string(number));
        ASSERT_TRUE(text);
        const auto level = Level::parse(*text);
        ASSERT_TRUE(level);
        for (const std::string& row : level->bricks) {
            const auto filled = std::ranges::count(row, 'x');
            EXPECT_TRUE(filled >= 1 && filled < Board::NUM_COL) << row;
        }
        // The difficulty may stay or rise from level to level: 1, 1, 2 passes, while 2, 1 fails.
        EXPECT_GE(level->difficulty, difficulty);
        difficulty = level->difficulty;

        bool completed = false;
        // One win is enough, so later seeds are tried only after a failure.
        for (uint64_t seed = 1; seed <= 3 && !completed; ++seed) completed = levels::tbp::solve(*level, seed).completed;
        EXPECT_TRUE(completed);
    }
}

TEST(TbpLevels, TheSolverTurnsNoBrickBelowTheFloor) {
    for (int type = 0; type < brickTypes; ++type) {
        Brick brick = Brick::spawnBrick(type).moved(4, 0);
        // Each turn is lifted or lowered until its lowest cell is on row 0, so a placement below
        // the floor can only come from the solver.
        for (int turn = 0; turn < 4; ++turn, brick = brick.turned())
            levels::tbp::eachPlacement(Board(), brick.moved(0, -brick.bottom()),
                                       [type](const Brick& at, auto) { EXPECT_GE(at.bottom(), 0) << type; });
    }
}
