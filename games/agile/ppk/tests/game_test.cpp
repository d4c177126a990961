/*
 * Tests the rules alone, with seeded dice and time advanced by hand, and then the whole scene
 * through a virtual player. The play tests touch in screen coordinates with 540 as the middle, so
 * a touch at x puts the bat at x - 540.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "engine/core/time.h"
#include "games/agile/ppk/field.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::PPK;

namespace {

/// The next ball to come down, or null.
const BallMove* nextBall(const GameManager& waves) {
    // The result points into the game's own list, so use it before the game advances again.
    const BallMove* next = nullptr;
    for (auto& ball : waves.balls())
        if (ball.speed < 0 && !ball.lost && (!next || ball.at.y < next->at.y)) next = &ball;
    return next;
}

}  // namespace

TEST(BallWavesRules, ABatThatLeavesARisingBallAndComesBackTouchesItAgain) {
    engine::Random random(5);
    GameManager waves(random);
    // Far out of reach: balls come down within 300 of the middle, and movePaddle() does not clamp.
    waves.movePaddle(5000);
    while (waves.balls().empty() || waves.balls()[0].at.y > GameManager::paddleHeight) waves.advance(0.001f);
    // Balls move only up and down, so this place holds for both touches.
    const float under = waves.balls()[0].at.x;
    for (size_t touch = 0; touch < 2; ++touch) {
        waves.movePaddle(under);
        EXPECT_EQ(waves.advance(0.001f).returned.size(), 1u);
        EXPECT_EQ(waves.advance(0.001f).returned.size(), 0u);
        waves.movePaddle(5000);
        // One step apart clears onPaddle. The ball rises just 0.6 in it and is still within the
        // bat's reach for the second round.
        waves.advance(0.001f);
    }
}

TEST(BallWavesRules, TheWaveInWhichTheLastLifeGoesStillEndsAndNoOtherBegins) {
    engine::Random random(1);
    GameManager waves(random);
    waves.movePaddle(5000);
    size_t lost = 0;
    while (waves.lives() > 0) lost += waves.advance(1 / 60.0f).lost.size();
    const int last = waves.speedMultiplier();
    bool others = false;
    // Thirty seconds are plenty: a missed ball needs about 3.7 from the top to the boundary, and
    // the rest of the wave drops at 0.36 intervals.
    for (int i = 0; i < 60 * 30; ++i) {
        lost += waves.advance(1 / 60.0f).lost.size();
        // The newest ball is last in the list. Within 20 of the top it has only just dropped, so
        // the wave did go on.
        others |= !waves.balls().empty() && waves.balls().back().at.y > GameManager::spawnValues.y - 20;
    }
    EXPECT_EQ(lost, 3u);
    EXPECT_TRUE(others);
    EXPECT_EQ(waves.speedMultiplier(), last + 1);
    EXPECT_TRUE(waves.balls().empty());
}

using BallWavesPlayTest = Tovani::test::PlayTest;

TEST_F(BallWavesPlayTest, TheGameQuickensUntilTheBatRestsAndThePausePanelGoesOnAtNormalSpeed) {
    openAndStart("PaddleWavesMain");
    auto& field = the<Field>();
    auto& user = the<Tovani::Game::Shell>().user();
    engine::Vec2 finger{540, 1600};
    while (field.waves().speedMultiplier() < 3) {
        auto ball = nextBall(field.waves());
        const engine::Vec2 to{ball ? ball->at.x + 540 : 540, 1600};
        player.drag({finger, to}, 0.05);
        finger = to;
        ASSERT_EQ(field.waves().lives(), 3);
    }
    EXPECT_FLOAT_EQ(engine::Time::scale, field.waves().TimeSpeed());
    // The first two waves have 4 + 6 = 10 balls. The last two drop 1.92 and 1.56 before the third
    // wave and need about 1.96 to reach the bat, so they may still be falling.
    EXPECT_GE(user.score, 8);
    player.tapAt(pauseButton);
    ASSERT_TRUE(player.tap("继续"));
    EXPECT_EQ(engine::Time::scale, 1);

    // The bat rests at -420 and reaches balls only up to about -256, so most of the range is open
    // and the lives run out.
    player.tapAt({120, 1600});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }, 30));
    player.wait(1);
    EXPECT_EQ(sent("PaddleWavesGameOver")["body"]["score"].toInt(), user.score);
}

TEST_F(BallWavesPlayTest, OfTwoFingersTheFirstHoldsTheBat) {
    openAndStart("PaddleWavesMain");
    const auto& waves = the<Field>().waves();
    // Runs a frame before reading, so that the touch has reached the field.
    const auto paddle = [&] { return player.frame(), waves.paddlePlace(); };
    player.touch({340, 1600}, 0);
    EXPECT_EQ(paddle(), -200);
    player.touch({840, 1600}, 1);
    EXPECT_EQ(paddle(), -200);
    player.lift(0);
    // The lift needs a frame of its own before the second finger can take over.
    player.frame();
    player.touch({740, 1600}, 1);
    EXPECT_EQ(paddle(), 200);
}
