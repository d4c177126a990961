/*
 * Tests the merge rule by itself and the whole game through a virtual player. The fixture opens
 * the game and waits until it is playing; the tests then lay out bricks with Spawn and act by
 * drags and taps. They cover chains of merges, steering against walls and bricks, pausing, and the
 * end of a run with its revival.
 */
#include "games/eliminate/r2048/game_controller.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Eliminate::R2048 {

namespace {

class R2048Play : public Tovani::test::PlayTest {
protected:
    void SetUp() override {
        open("2048BircksMain");
        ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
    }
    GameController& game() { return the<GameController>(); }
    void drop(int number) {
        // Overwrites the current brick's number, so a test doesn't depend on the random one.
        game().Spawn(game().currentBrick, number);
        player.tapAt(player.middle());
        player.waitFor([&] { return game().steerable() || !the<Shell>().playing(); }, 8);
    }
    int columnAfter(float dx) {
        player.drag({player.middle(), player.middle() + engine::Vec2{dx, 0}}, 0.4);
        return game().currentBrick.x;
    }
};

}  // namespace

TEST(R2048Rules, AGroupMultipliesByTheNearestPowerOfTwo) {
    // 3, 6 and 12 lie midway between two powers, and these ties go to the larger factor.
    for (auto [size, factor] : {std::pair{2, 2}, {3, 4}, {5, 4}, {6, 8}, {11, 8}, {12, 16}})
        EXPECT_EQ(mergedNumber(4, size), 4 * factor) << size;
}

TEST_F(R2048Play, MergedAndFallenBricksGoOnMerging) {
    for (auto [cell, number] : {std::pair{Index{1, 0}, 4}, {{3, 0}, 4}, {{1, 1}, 16}, {{3, 1}, 64}, {{4, 0}, 64}})
        game().Spawn(cell, number);
    // The 4 lands between two others and they make 16. The 16 and the 64 above then fall, and pair
    // up into 32 and 128.
    drop(4);
    EXPECT_EQ((game().field[{2, 0}]), 32);
    EXPECT_EQ((game().field[{3, 0}]), 128);
    EXPECT_EQ(user().score, 16 + 32 + 128);
}

TEST_F(R2048Play, DragsAndSwipesShiftButNotIntoABrickAndPauseHoldsIt) {
    EXPECT_EQ(columnAfter(-170), 0);
    EXPECT_EQ(columnAfter(-100), 0);
    EXPECT_EQ(columnAfter(21), 1);
    // Seven different numbers can't merge, and they block the way right at whatever height the
    // brick has reached.
    for (int y = 0; y < 7; ++y) game().Spawn({2, y}, 32 << y);
    EXPECT_EQ(columnAfter(100), 1);
    const Index before = game().currentBrick;
    the<Shell>().pause();
    // Two seconds would be more than two steps of 0.8 if the clock ran on.
    player.wait(2);
    EXPECT_EQ(game().currentBrick, before);
}

TEST_F(R2048Play, OnlyABrickThatStaysInTheEntranceEndsTheRunAndAReviveClearsItsColumn) {
    setenv("ORCHARD_DEBUG", "1", 1);
    for (int y = 0; y < 6; ++y) game().Spawn({2, y}, y % 2 ? 32 : 128);
    // This brick can't sink, but merges with the 32 beneath it and so frees the entrance; the 2
    // that follows finds no partner.
    drop(32);
    EXPECT_TRUE(the<Shell>().playing());
    drop(2);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("入口被堵住了"); }));

    const auto score = user().score;
    game().Spawn({0, 0}, 256);
    unsetenv("ORCHARD_DEBUG");
    answers();
    player.wait(1);
    ASSERT_TRUE(player.tap("复活"));
    player.wait(1);
    // The 2 can reach the floor only if the whole column was emptied.
    drop(2);
    EXPECT_EQ((game().field[{2, 0}]), 2);
    EXPECT_EQ((game().field[{0, 0}]), 256);
    EXPECT_EQ(user().score, score);
}

}  // namespace Tovani::Game::Eliminate::R2048
