/*
 * Checks the rules alone with hand-picked moments, then plays two whole runs through the shell.
 * The rule tests need no scene; the play test taps real places on the field and reads the
 * "QuickTapGameOver" message that is sent after each run.
 */
#include <gtest/gtest.h>

#include "games/agile/qt/field.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::QT;

TEST(QuickTapRules, NoTileStandsAtItsOwnMarker) {
    engine::Random random(9);
    for (int i = 0; i < 200; ++i) {
        auto markers = Grid(random).indexes;
        int steps = 0, at = 0;
        // Follows the markers from tile 0 until they lead back to it. Only one cycle through all
        // tiles takes 9 steps; a tile at its own marker would split off and shorten the walk.
        do at = markers[static_cast<size_t>(at)], ++steps;
        while (at != 0);
        EXPECT_EQ(steps, tileCount);
    }
}

TEST(QuickTapRules, TimeCountsPenaltiesButNoPausesAndStopsBeforeTheLastTap) {
    engine::Random random(9);
    GameManager round(random);
    EXPECT_EQ(round.tap(1), GameManager::Tap::Ignored);
    round.Pause(3);
    round.Resume(8);  // before the start: costs nothing, counts for nothing
    round.start(10);
    EXPECT_EQ(round.tap(1), GameManager::Tap::Right);
    EXPECT_EQ(round.tap(1), GameManager::Tap::Wrong);
    round.Pause(12);
    EXPECT_EQ(round.tap(2), GameManager::Tap::Ignored);
    // Falls within the pause, so it must leave the play time alone.
    round.update(15);
    round.Resume(16.5);
    for (int tile = 2; tile < 9; ++tile) EXPECT_EQ(round.tap(tile), GameManager::Tap::Right);
    round.update(75);
    EXPECT_EQ(round.tap(9), GameManager::Tap::Last);
    round.update(80);
    // From 10 to 75 are 65 s, the wrong tap adds 1 s and the pause from 12 to 16.5 takes off 4.5
    // s: 61500 ms. The update at 80 comes after the last tap and must not count.
    EXPECT_EQ(round.playTime(), 65000 + 1000 - 4500);
    EXPECT_EQ(round.pauseTime(), 4500);
    EXPECT_EQ(round.Next(), 9);
}

class QuickTapPlayTest : public Tovani::test::PlayTest {
protected:
    void press(int tile) { player.tapAt(player.at(the<Field>(), the<Field>().placeOf(tile))); }
    // Both are awaited because GameManager ignores taps until it has been started.
    bool waitForStart() {
        return player.waitFor([&] { return the<Tovani::Game::Shell>().playing() && the<Field>().round().started(); });
    }
};

TEST_F(QuickTapPlayTest, TheFasterOfTwoRunsIsTheBest) {
    openAndStart("QuickTapMain");
    ASSERT_TRUE(waitForStart());
    // Tile 1 is due, so this costs the one penalty of 1000 ms. With the 63 s of waiting the score
    // must pass 64000.
    press(5);
    player.wait(63);
    for (int tile = 1; tile <= 9; ++tile) press(tile);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    player.wait(1);
    auto slow = sent("QuickTapGameOver")["body"];
    EXPECT_EQ(slow["punish_time"].toInt(), 1000);
    EXPECT_GT(slow["score"].toInt(), 64000);
    EXPECT_TRUE(player.sees(look::grouped(slow["score"].toInt() / 1000.0, 3) + "秒"));  // the minute isn't lost
    EXPECT_EQ(slow["best_time"].toInt(), slow["score"].toInt());

    ASSERT_TRUE(player.tap("再来一次"));
    ASSERT_TRUE(waitForStart());
    for (int tile = 1; tile <= 9; ++tile) press(tile);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    player.wait(1);
    auto fast = sent("QuickTapGameOver")["body"];
    EXPECT_LT(fast["score"].toInt(), slow["score"].toInt());
    // The second run has to be measured against the first one's score, which was stored as the
    // best.
    EXPECT_EQ(fast["pre_best_score"].toInt(), slow["score"].toInt());
}
