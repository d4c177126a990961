/*
 * Tests the rules alone with a steered and a blind climb, then the speed after a pause in the
 * whole game. The climbs advance by their own time over 60, as a frame at that speed would.
 */
#include <gtest/gtest.h>

#include "games/boring/fr/game_manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::FR {

using namespace engine;

TEST(FrRules, EveryPlatformIsInReachAndKicksOnlyAFallingBall) {
    Random chance;
    Climb climb(chance);
    climb.press({0, -1.1f});
    EXPECT_FALSE(climb.start);
    climb.press({0, -0.9f});
    // The start platform at height 0 gives the first kick, so counting by 3 begins one platform
    // below it.
    float reached = -3;
    for (int frame = 0; frame < 9000 && reached < 450; ++frame) {
        const auto next = std::ranges::find(climb.platforms, reached + 3, [](auto& platform) { return platform.at.y; });
        climb.advance(climb.time / 60, next == climb.platforms.end() ? 0 : next->at.x);
        for (const Event& event : climb.takeEvents()) {
            ASSERT_EQ(event.kind, Event::kicked);
            ASSERT_EQ(event.platformHeight, reached += 3);
            ASSERT_GE(climb.ball.y, reached + platformTop);
        }
    }
    // The loop ends on landing at 450, and the hop that led there from 447 peaked just above 451.
    EXPECT_EQ(climb.score, 451);
    // With the ball at 451 platforms reach up to 465. That makes 155 of them at 0.01 each, added
    // to 1.
    EXPECT_NEAR(climb.time, 2.55, 0.011);
    EXPECT_LT(climb.platforms.size(), 9u);
}

TEST(FrRules, ABlindSweepMissesTheFruit) {
    int reached = 0;
    for (int seed = 1; seed <= 40; ++seed) {
        Random chance(seed);
        Climb climb(chance);
        climb.press({});
        // Swings to 2.4 on either side, once in 25 frames, without looking at the platforms.
        for (int frame = 0; frame < 6000 && !climb.over; ++frame)
            climb.advance(climb.time / 60, 2.4f * std::sin(frame * 2 * pi / 25));
        reached += climb.score >= findByDappid("doririvaRido")->farm.target;
    }
    EXPECT_LE(reached, 1);
}

using FrPlay = test::PlayTest;

TEST_F(FrPlay, AfterAPauseTheSpeedIsBackWithTheNextCake) {
    openAndStart("DoririvaRidoMain");
    // Lets the fade-in and the first five platforms pass, so the speed set next is not changed by
    // them.
    player.wait(0.6);
    the<GameManager>().climb.time = 1.5f;
    player.key("escape");
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.3);
    EXPECT_EQ(Time::scale, 1);
    // Does by hand what laying the next cake would do to the speed.
    the<GameManager>().climb.time = 1.51f;
    player.frame();
    EXPECT_EQ(Time::scale, 1.51f);
    for (int again = 0; again < 2; ++again) {  // the second time from the speed of the start
        player.key("escape");
        ASSERT_TRUE(player.tap("重来"));
        player.wait(0.3);
        // Five platforms are laid even before the first press.
        EXPECT_NEAR(Time::scale, 1.05, 1e-4);
    }
    EXPECT_FALSE(the<GameManager>().climb.start);
}

}  // namespace Tovani::Game::Boring::FR
