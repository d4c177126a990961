/*
 * Drives the river rules frame by frame, and through the played scene, to pin down when a run
 * starts to count, how it ends and where blocks may be laid. The rule tests build a bare River;
 * the last one goes through the virtual player and its touches.
 */
#include <gtest/gtest.h>

#include "games/boring/htb/game_manager.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::HTB {

using namespace engine;

TEST(HtbRules, NothingCountsOutsideARunOrInItsFirstMoment) {
    River river;
    river.setPaused(true);
    river.setPaused(false);
    advanceFrames(river, 175);
    river.PlayGame();
    advanceFrames(river, 10);
    EXPECT_FALSE(river.lay({}));
    EXPECT_EQ(river.viewY, 0);
    EXPECT_EQ(river.score, 0);
    advanceFrames(river, 60);
    EXPECT_EQ(river.score, 1);
    EXPECT_TRUE(river.lay({}));
}

TEST(HtbRules, AFreeBallIsLostBelowAndAHeldOneAbove) {
    for (bool floor : {false, true}) {
        River river;
        river.PlayGame();
        advanceFrames(river, 15);
        // Blocks 0.38 wide every 0.3 units overlap into a floor from bank to bank, which the loop
        // lays only in its second round.
        for (float x = -bank; floor && x < bank; x += 0.3f) river.lay({x, -4});
        advanceFrames(river, 900);
        const auto events = river.takeEvents();
        EXPECT_EQ(std::ranges::count(events, floor ? Event::hitAbove : Event::hitBelow, &Event::kind), 1);
        EXPECT_EQ(river.state, GameState::gameOver);
        EXPECT_LT(river.score, 10);
    }
}

using HtbPlay = test::PlayTest;

TEST_F(HtbPlay, AHeldFingerLaysABlockAFrameButNotAtTheLowerEdge) {
    openAndStart("ZazoRurEdovMain");
    player.wait(0.4);
    // The two heights lie ten pixels either side of the limit. The lower touch must lay nothing,
    // or the later count would not be exactly 5.
    for (auto [y, laid] : {std::pair{1920 - 245.0f, 0u}, {1920 - 255.0f, 5u}}) {
        player.touch({300, y});
        for (int i = 0; i < 5; ++i) player.frame();
        EXPECT_EQ(the<GameManager>().river.blocks.size(), laid);
    }
}

}  // namespace Tovani::Game::Boring::HTB
