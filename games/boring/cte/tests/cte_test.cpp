/*
 * Tests the spawner and the catcher alone, then a played run in which a catch and two misses fall
 * together.
 */
#include <gtest/gtest.h>

#include "games/boring/cte/game_manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::CTE {

using namespace engine;

TEST(CteRules, DropsComeSoonerToALimitAndFallFasterWithoutOne) {
    Random chance;
    LoadBalls spawner;
    while (spawner.waveCounter < 150) spawner.advance(1.0f / 60, chance);
    // The interval loses 0.005 per wave until it is no longer above 0.55; rounding allows one step
    // more, to 0.545.
    EXPECT_NEAR(spawner.ballWaveTimer, 0.545, 0.001);
    // 150 waves hold 50 groups of three: 0.1 + 50 * 0.01 = 0.6.
    EXPECT_NEAR(spawner.ballSpeed, 0.6, 0.001);
}

TEST(CteRules, OnlyTheLastFingerThatGrabbedTheCatcherMovesIt) {
    DragController catcher;
    // At x = 2 the finger is outside the 1.1 reach, so it takes no hold.
    catcher.onDragStart(0, {2, catcherHeight});
    catcher.onDrag(0, {3, 0});
    EXPECT_EQ(catcher.x, 0);
    catcher.onDragStart(0, {0, catcherHeight});
    catcher.onDragStart(1, {0.5f, catcherHeight});
    catcher.onDrag(1, {2, 3});
    catcher.onDrag(0, {-2, 0});
    // The second finger took hold at an offset of 0.5, so 2 - 0.5 = 1.5; the first one no longer
    // counts.
    EXPECT_EQ(catcher.x, 1.5f);
}

using CtePlay = test::PlayTest;

TEST_F(CtePlay, TwoMissesAtOnceEndOneRunWhoseEggsAreAddedOnce) {
    openAndStart("ZezidEzeZuzeMain");
    player.wait(0.2);
    player.tapAt(player.middle());
    // The egg at the basket comes first in the list and is caught before a miss ends the loop,
    // hence one egg in the record.
    the<GameManager>().barn.balls = {{{0, catcherHeight}, 1}, {{2, -4}, 1}, {{-2, -4}, 1}};
    ASSERT_TRUE(player.waitFor([&] { return the<GameManager>().barn.over; }));
    player.wait(2);
    EXPECT_EQ(user().number("eggs"), 1);
    EXPECT_EQ(user().play, 3);
}

}  // namespace Tovani::Game::Boring::CTE
