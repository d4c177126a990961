/*
 * Checks the kick formula by numbers, the flight's limits with an extreme throw, and the whole
 * round through the interface, from the start button to the reset after a loss.
 */
#include <gtest/gtest.h>

#include "games/boring/bj/game_manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::BJ {

using namespace engine;

TEST(BjRules, AKickGrowsWithDepthAndFall) {
    EXPECT_EQ(kickForce({}, 0), Vec2(0, 450));
    EXPECT_EQ(kickForce({-0.5f, -0.5f}, 3), Vec2(250, 600));
    // Falling at 8 doubles the lift, 2 * 300 * 2; falling at 2, below, halves it.
    EXPECT_EQ(kickForce({0, -0.5f}, -8), Vec2(0, 1200));
    EXPECT_EQ(kickForce({0, -0.5f}, -2), Vec2(0, 300));
}

TEST(BjRules, TheWildestBallStaysInTheTentAndComesDown) {
    BallJuggle ball;
    // At 60 frames a second this crosses 1.5 units sideways per frame, so the clamp in fly must
    // hold it; 240 frames give it four seconds to come down.
    ball.velocity = {90, 200};
    for (int frame = 0; frame < 240 && !ball.inWater(); ++frame) {
        ball.fly(1.0f / 60, 5);
        ASSERT_LT(std::fabs(ball.at.x), ringWidth / 2);
        ASSERT_LT(ball.at.y, 5);
    }
    EXPECT_TRUE(ball.inWater());
}

using BjPlay = test::PlayTest;

TEST_F(BjPlay, OnlyTapsOnABallInPlayCount) {
    open("BallJugglingMain");
    const auto tapBall = [&] { player.tapAt(player.inWorld(the<GameManager>().ball.at)); };
    const auto score = [&] { return user().score; };
    ASSERT_TRUE(player.tap("开始"));
    player.wait(1);
    // The ball still hangs before the serve, so a direct hit must not score.
    tapBall();
    EXPECT_EQ(score(), 0);
    ASSERT_TRUE(player.tap("发球"));
    player.wait(0.5);
    // An unkicked ball falls straight down at x = 0, so this tap is 2.5 or more away and beyond
    // reach.
    player.tapAt(player.inWorld({2.5f, -2}));
    tapBall();
    EXPECT_EQ(score(), 1);
    ASSERT_TRUE(player.waitFor([&] { return !the<Shell>().playing(); }));
    tapBall();
    EXPECT_EQ(score(), 1);
    ASSERT_TRUE(player.tap("再来一次"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("发球"); }));
    EXPECT_EQ(the<GameManager>().ball.at, Vec2(0, 3));
}

}  // namespace Tovani::Game::Boring::BJ
