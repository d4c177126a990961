/*
 * Checks the JP rules by playing them at 60 frames per second: which press lengths reach the next
 * block, why others lose, and where diamonds and the hard flag fall. The holds come from
 * goodHolds, which tries them on copies. The last test drives the shop and a first jump through
 * the real screens.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/agile/jp/menus.h"
#include "games/agile/jp/play.h"
#include "games/agile/jp/tests/holds.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Agile::JP {

static CubeJump readyFor(Vec2 next, float ownWidth) {
    CubeJump cube;
    cube.opening = CubeJump::readyAt;
    cube.blocks = {.nowBlock = {.width = ownWidth}, .blockInst = {next, 1.2f}, .blockPos = next, .hasNext = true};
    return cube;
}

TEST(JpRules, TheNarrowestBlockIsReachedEverywhereWithAnEighthOfASecondToSpare) {
    for (float x : {0.7f, 1.2f, 1.7f})
        for (float y : {-0.6f, -1.9f, -3.2f})
            for (float own : {1.2f, 1.5f, 2.0f})
                EXPECT_GE(goodHolds(readyFor({x, y}, own)).size(), 8u) << x << " " << y << " " << own;
}

TEST(JpRules, EveryOtherHoldIsALossWithItsReason) {
    using enum CubeJump::Loss;
    for (auto [frames, loss] : {std::pair{1, stayed}, {30, tooShort}, {70, tooFar}, {174, tooFar}})
        EXPECT_EQ(afterHold(readyFor({1.7f, -0.6f}, 1.2f), frames).lose, loss) << frames;
    EXPECT_EQ(jumpForce(3), 280);
}

TEST(JpRules, ViewsAndDiamondsFollowTheLandings) {
    engine::Random random;
    CubeJump cube;
    cube.opening = 0;
    std::vector<int> swings;
    while (cube.count_blocks < 37) {
        while (!cube.nextBlock()) cube.advance(1.0f / 60, random);
        EXPECT_EQ(cube.blocks.blockInst.diamond, cube.count_blocks > 0 && cube.count_blocks % 2 == 0);
        const bool hard = cube.hard;
        // afterHold plays a copy, so its result has to be stored back. at(3) throws if fewer than
        // four holds reach the block.
        cube = afterHold(cube, goodHolds(cube).at(3));
        if (hard != cube.hard) swings.push_back(cube.count_blocks);
    }
    EXPECT_EQ(swings, (std::vector{4, 15, 16, 22, 24, 29, 32}));
}

using JpPlay = Tovani::test::PlayTest;

TEST_F(JpPlay, FiftyDiamondsBuyARobotAndAnEarlyFingerWaitsForIt) {
    auto& store = engine::settings();
    store.setInt("Diamonds", 50);
    store.setInt("Music", 0);  // another game's switch
    EXPECT_TRUE(musicIsOn());
    open("VivoVirevMain");
    ASSERT_TRUE(player.tap("商店"));
    player.tapAt({968, 1520});
    player.wait(1);
    for (int twice = 0; twice < 2; ++twice) player.tapAt({540, 1520});
    EXPECT_EQ(store.getInt("Diamonds"), 0);
    // Now Cube holds the key of the chosen item, and ownership is stored under that key, hence the
    // double lookup.
    EXPECT_EQ(store.getText(store.getText("Now Cube")), "Open");
    player.key("escape");
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.5);
    player.tapAt({540, 1400});
    const CubeJump& cube = the<Play>().cube();
    player.touch({540, 1400});
    ASSERT_TRUE(player.waitFor([&] { return cube.animate; }));
    // The finger is already down; the hold is counted from the moment animate is seen, not from
    // the touch.
    player.wait(goodHolds(readyFor(cube.blocks.blockPos, 1.5f)).at(5) / 60.0);
    player.lift();
    EXPECT_TRUE(player.waitFor([&] { return cube.count_blocks == 1; }));
}

}  // namespace Tovani::Game::Agile::JP
