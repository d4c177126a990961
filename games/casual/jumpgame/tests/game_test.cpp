/*
 * Checks the rules directly with seeded random numbers, then the whole game through a simulated
 * player. The rule tests drive Bouncing in small steps and cover timing, colour swaps and falls;
 * the last one opens the game and checks pausing and sounds.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/casual/jumpgame/field.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::JumpGame {

TEST(JumpGameRules, AFaultlessPlayerStaysInTheMiddleOfTheBlocksAtTopSpeed) {
    engine::Random random(4);
    Bouncing run(random);
    float scale = 1;
    for (int bounces = 0; bounces < 500;) {
        const BlockControl* next = run.blocks.below(run.player.untilLanding());
        ASSERT_TRUE(next);
        // The block's middle must arrive with the player, give or take 0.2 of its half width of
        // 1.3, even after hundreds of bounces.
        ASSERT_NEAR(next->position.x, run.player.untilLanding() * BlockControl::speed, 0.2f);
        if (next->isBlue != run.player.looksBlue) run.tap();
        if (run.advance(scale / 60) == Bouncing::Event::bounced) ++bounces, scale = spedUp(scale);
        ASSERT_FALSE(run.over);
        ASSERT_EQ(run.blocks.blockFamily.size(), 6u);
    }
    // The scale grows while it is under 3: 34 steps of 0.06 lead from 1 to 3.04, and the last
    // starts at 2.98.
    EXPECT_NEAR(scale, 3.04f, 0.001f);
}

TEST(JumpGameRules, TheOldColourCountsForHalfASwap) {
    // Half a swap lasts 0.15 seconds. A tap 0.1 before the landing still counts as blue, one 0.2
    // before it does not.
    for (auto [before, outcome] : {std::pair{0.1f, Bouncing::Event::bounced}, {0.2f, Bouncing::Event::wrongColor}}) {
        engine::Random random(1);
        Bouncing run(random);  // blue over blue
        run.advance(run.player.untilLanding() - before);
        ASSERT_TRUE(run.tap());
        EXPECT_FALSE(run.tap());
        EXPECT_EQ(run.advance(0.25f), outcome);
    }
}

TEST(JumpGameRules, MissingTheRowEndsTheRun) {
    engine::Random random(1);
    Bouncing run(random);
    // In five seconds the row slides 8.5 units, so blocks moved 20 away cannot arrive in time.
    for (auto& block : run.blocks.blockFamily) block.position.x += 20;
    int ends = 0;
    // Steps after the fall return none, hence exactly one end.
    for (int i = 0; i < 300; ++i) ends += run.advance(1 / 60.0f) == Bouncing::Event::fell;
    EXPECT_EQ(ends, 1);
}

using JumpGamePlay = Tovani::test::PlayTest;

TEST_F(JumpGamePlay, PausingKeepsTheColourAndAnotherGamesSwitchSilencesOnlyTheBounce) {
    engine::settings().setInt("Audio", 0);
    openAndStart("JumpGameMain");
    player.wait(9);  // a first run waits for its first tap
    player.tapAt(pauseButton);
    player.wait(0.5);
    EXPECT_TRUE(the<Field>().run().player.looksBlue);
    EXPECT_EQ(the<Field>().shell.user().sound, 1);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.35);  // sooner it would be the same tap's echo
    player.tapAt(player.middle());
    EXPECT_FALSE(the<Field>().run().player.looksBlue);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }, 30));
    const auto& played = engine::sounds().lastPlayed();
    EXPECT_EQ(std::ranges::count(played, "boing", [](auto& one) { return one.name; }), 0);
    EXPECT_GT(std::ranges::count(played, "frost", [](auto& one) { return one.name; }) +
                  std::ranges::count(played, "flare", [](auto& one) { return one.name; }),
              0);
}

}  // namespace Tovani::Game::Casual::JumpGame
