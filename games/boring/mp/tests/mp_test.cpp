/*
 * Checks the pool's rules on a bare Pool with fixed borders, then the mode button and leaving a
 * run through the played scene. Pointers are aimed by the rules' own angles, and balls are often
 * set by hand to reach a case quickly.
 */
#include <gtest/gtest.h>

#include "games/boring/mp/game_manager.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::MP {

using namespace engine;

class MpRules : public testing::Test {
protected:
    Random chance;
    Pool pool{chance, Rect::centred({0, -1}, {6.6f, 12})};

    void pass(float seconds, Vec2 pointer = SpawnPoint) { advanceFor(pool, seconds, pointer); }
};

TEST_F(MpRules, ASlowedBallGetsItsSpeedBackOnTheFifthStepAndKeepsBelowTheCap) {
    MoveBall ball{.velocity = {3, 0}, .speedPrev = 6};
    for (float speed : {3, 3, 3, 3, 6, 6}) {
        ball.holdSpeed();
        EXPECT_NEAR(ball.velocity.x, speed, 1e-4);
    }
    // Above the cap, the speed is cut in the same step.
    ball.velocity = {0, 20};
    ball.holdSpeed();
    EXPECT_EQ(ball.velocity, Vec2(0, 15));
}

TEST_F(MpRules, TheFastestBallDoesNotPassTheRacket) {
    for (float angle = 0; angle < 360; angle += 23) {
        pool.PlayGame();
        // Set during the countdown, which the short pass does not outlast, so the launch does not
        // replace it.
        pool.Ball->velocity = GetXYDirection(angle, 15);
        // The ball meets the racket after about 0.15 s and has no time to cross to the far side
        // for a second hit. The 5 degrees keep it off the middle piece's centre.
        pass(0.25f, SpawnPoint + GetXYDirection(angle + 5, 1));
        EXPECT_EQ(pool.score, 1) << angle;
    }
}

TEST_F(MpRules, ShrinkingStartsWithTheRunAndGoesOnOverItsLives) {
    pool.DefaultLives = 2;
    // Idle time moves the clock on; the shrinking must not count it.
    pass(100);
    pool.PlayGame();
    pass(0.1f);
    EXPECT_NEAR(pool.racketController.Size, 6, 0.02);
    // The racket is held at the top, so the ball launched downwards is lost about 4 s into the
    // run.
    pass(5, {0, 5});
    EXPECT_EQ(pool.Lives, 1);
    // After 5.1 of 60 seconds, 6 * (1 - 0.7 * 5.1 / 60) = 5.64: the new life did not restart the
    // curve.
    EXPECT_NEAR(pool.racketController.Size, 5.64, 0.02);
    pass(5, {0, 5});
    EXPECT_EQ(std::ranges::count(pool.takeEvents(), Event::gameOver, &Event::kind), 1);
}

TEST_F(MpRules, AFullRacketGetsOnlyMinusBallsWhichNarrowIt) {
    pool.GameType = GameTypes::PlusMinusBalls;
    for (int run = 0; run < 12; ++run) {
        pool.PlayGame();
        // The launch is put out of reach, so the ball hangs above the racket's arc and can neither
        // score nor end the run.
        pool.Ball->age = -100;
        pool.Ball->at = {0, 3};
        pool.racketController.Size = 6;
        // Ends 0.1 s before the first resize ball is due. The rate is read each time because it
        // changes with every ball and carries over to the next run.
        pass(2.9f + pool.plusMinusBallsVars.MPBallAppearRate);
        ASSERT_TRUE(pool.resizeBalls.empty());
        pass(0.2f);
        ASSERT_EQ(pool.resizeBalls.size(), 1u);
        // The racket waits in the ball's path, which it reaches after some 0.94 s.
        pass(1, SpawnPoint + pool.resizeBalls[0].velocity);
        EXPECT_EQ(pool.racketController.Size, 4);
        EXPECT_EQ(pool.score, 0);
    }
}

using MpPlay = test::PlayTest;

TEST_F(MpPlay, TheModeIsChosenBetweenRunsAndARunThatWasLeftStops) {
    open("ZidaVidoMain");
    ASSERT_TRUE(player.tap("Mode: Shrink"));
    EXPECT_EQ(toasts, std::vector<std::string>{"+ Good | - Bad"});
    ASSERT_TRUE(player.tap("开始"));
    player.wait(1);
    EXPECT_EQ(the<GameManager>().pool.GameType, GameTypes::PlusMinusBalls);
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    EXPECT_FALSE(the<GameManager>().pool.Ball);
    // The pool outlasts the run, so the start panel shows the mode chosen before.
    EXPECT_TRUE(player.tap("Mode: +/-"));
}

}  // namespace Tovani::Game::Boring::MP
