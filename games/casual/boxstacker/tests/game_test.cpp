/*
 * Plays whole runs with taps and waits, then checks the score, the boxes and whether the run goes
 * on. Most drops go through dropAt, which places the spawner first, so that where a box falls
 * hardly depends on when the tap comes.
 */
#include <gtest/gtest.h>

#include "games/casual/boxstacker/game_controller.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::BoxStacker {

class BoxStackerPlayTest : public Tovani::test::PlayTest {
protected:
    GameController& game() { return the<GameController>(); }
    int score() { return game().shell.user().score; }
    void begin() {
        openAndStart("BoxStackerMain");
        player.wait(0.5);
    }
    // 1.15 seconds outlast the one second wait that a drop starts, so the next call finds a box
    // ready. The spawner may still travel a little before the tap takes effect, so x is
    // approximate.
    void dropAt(float x) {
        game().spawner.position.x = x;
        player.tapAt(player.middle());
        player.wait(1.15);
    }
};

TEST_F(BoxStackerPlayTest, ATowerOfSixtyStandsAndAMissBesideItEndsTheRunSoon) {
    begin();
    for (int i = 0; i < 60; ++i) dropAt(0);
    player.wait(3);
    EXPECT_EQ(score(), 60);
    ASSERT_TRUE(game().shell.playing());
    EXPECT_NEAR(game().boxObjects.back()->object().position().x, 0, 0.3f);
    // 4 is the spawner's headroom. It stops with the first step that reaches high + 4, so it may
    // sit slightly above that.
    EXPECT_NEAR(game().spawner.position.y, game().shell.user()["high"].toFloat() + 4, 0.2f);
    // A box 1.7 wide with its centre at 2.8 begins at 1.95, beyond the table's edge at 1.7, so it
    // misses.
    dropAt(2.8f);
    player.wait(0.3);
    EXPECT_FALSE(game().shell.playing());
    EXPECT_EQ(score(), 60);
}

TEST_F(BoxStackerPlayTest, NeitherAHastyTapNorThePauseDropsABox) {
    begin();
    player.tapAt(pauseButton);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.5);
    EXPECT_TRUE(game().boxObjects.empty());
    game().spawner.position.x = 0;
    // The first tap starts the wait and the other two fall within it, so they find no box.
    for (int i = 0; i < 3; ++i) player.tapAt(player.middle());
    player.wait(1.2);
    EXPECT_EQ(game().boxObjects.size(), 1u);
    EXPECT_EQ(score(), 1);
}

TEST_F(BoxStackerPlayTest, TheOneExtraLifeTakesBackThePointsOfFallenBoxes) {
    begin();
    // The last box reaches from 0.55 to 2.25 and overlaps the one below, which ends at 0.85, by
    // only 0.3. It lands and scores but cannot balance, hence 4 points and an ended run.
    for (float x : {0.0f, 0.0f, 0.0f, 1.4f}) dropAt(x);
    ASSERT_TRUE(player.waitFor([&] { return !game().shell.playing(); }));
    EXPECT_EQ(score(), 4);
    player.wait(3);
    ASSERT_TRUE(player.tap("再给一次机会"));
    game().boxObjects.back()->object().at(3.2f, 2);  // the rest of the fall
    player.wait(2);
    ASSERT_TRUE(game().shell.playing());
    // Each box that is left stands for one point.
    EXPECT_EQ(score(), static_cast<int>(game().boxObjects.size()));
    EXPECT_LT(score(), 4);
    dropAt(2.9f);
    player.wait(3);
    EXPECT_FALSE(game().shell.playing());
    EXPECT_FALSE(player.sees("再给一次机会"));
    EXPECT_FALSE(player.sees("新纪录"));  // the first end's is higher
}

}  // namespace Tovani::Game::Casual::BoxStacker
