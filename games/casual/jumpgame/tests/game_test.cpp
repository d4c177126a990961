#include <gtest/gtest.h>

#include "games/casual/jumpgame/rules.h"

namespace Tovani::Game::Casual::JumpGame {

TEST(JumpGameRules, AFaultlessPlayerStaysInTheMiddleOfTheBlocksAtTopSpeed) {
    engine::Random random(4);
    Bouncing run(random);
    float scale = 1;
    for (int bounces = 0; bounces < 500;) {
        const BlockControl* next = run.blocks.below(run.player.untilLanding());
        ASSERT_TRUE(next);
        ASSERT_NEAR(next->position.x, run.player.untilLanding() * BlockControl::speed, 0.2f);
        if (next->isBlue != run.player.looksBlue) run.tap();
        if (run.advance(scale / 60) == Bouncing::Event::bounced) ++bounces, scale = spedUp(scale);
        ASSERT_FALSE(run.over);
        ASSERT_EQ(run.blocks.blockFamily.size(), 6u);
    }
    EXPECT_NEAR(scale, 3.04f, 0.001f);
}

TEST(JumpGameRules, TheOldColourCountsForHalfASwap) {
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
    for (auto& block : run.blocks.blockFamily) block.position.x += 20;
    int ends = 0;
    for (int i = 0; i < 300; ++i) ends += run.advance(1 / 60.0f) == Bouncing::Event::fell;
    EXPECT_EQ(ends, 1);
}

}  // namespace Tovani::Game::Casual::JumpGame
