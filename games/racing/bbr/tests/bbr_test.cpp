/*
 * Checks the rocket game's rules on bare PlayManager values stepped frame by frame, then once
 * through the whole game with a virtual player. begun() gives a run already in play, and
 * inEmptySky() strips its course so that a test meets just what it puts there. The last of the
 * rule tests plays many seeded runs, some by the pilot's wantsTap and some by blind tapping, and
 * compares how often they win.
 */
#include <gtest/gtest.h>

#include "games/racing/bbr/flight.h"
#include "games/racing/bbr/tests/pilot.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Racing::BBR {
namespace {

PlayManager begun(uint64_t seed = 1) {
    PlayManager run({Flight::viewWidth, 24}, seed);
    run.state = GameState::playing;
    return run;
}

PlayManager inEmptySky() {
    PlayManager run = begun();
    // Resets the band except for its base, then moves the area effector far to the side, to x 99.
    for (auto& group : run.course.groups) group = {group.base, {}, {}, {}}, group.areaEffector.shape.at = {99, 0};
    return run;
}

TEST(BbrRules, ItWaitsThenRisesSwingsAndFallsOutOfAViewThatNeverSinks) {
    PlayManager run = inEmptySky();
    advanceFrames(run, 60);
    EXPECT_EQ(run.player.at, Vec2());
    run.tap();
    advanceFrames(run, 45);
    EXPECT_EQ(run.player.at.x, 0);
    EXPECT_EQ(run.score(), 2);
    // One step of five seconds, far longer than a frame, must still land exactly on these values.
    run.player.swing(5);
    EXPECT_EQ(run.player.angle, 120);
    EXPECT_EQ(run.player.rotationSpeed, -80);
    advanceFrames(run, 1200);
    EXPECT_EQ(run.loss, Loss::fell);
    EXPECT_GT(run.camera.at.y, 8);
    EXPECT_EQ(run.score(), -1);
}

TEST(BbrRules, APowerJumpPassesThroughObstaclesAndOutlastsAPause) {
    PlayManager run = inEmptySky();
    run.course.groups[0].items.push_back({{0, 2}, 0});
    // Item and disc both lie on x 0, straight above the start, so the jump takes the first and
    // then has to meet the second.
    run.course.groups[0].obstacles.push_back({{RoundShape::disc, {6, 6}, {0, 8}}, 0});
    run.tap();
    advanceFrames(run, 8);
    EXPECT_TRUE(run.course.groups[0].items.empty());
    EXPECT_EQ(run.player.angle, 0);
    EXPECT_LT(run.player.velocity.y, 3);
    // The pause is 150 steps of no seconds. A power counted in frames would run down here, and the
    // disc would end the run too early.
    for (int frame = 0; frame < 150; ++frame) run.advance(0);
    run.tap();
    advanceFrames(run, 70);
    EXPECT_GT(run.player.at.y, 6);
    EXPECT_EQ(run.loss, Loss::none);
    advanceFrames(run, 30);
    EXPECT_EQ(run.loss, Loss::circle);
}

TEST(BbrRules, BandsFollowTheClimbAndKeepTheirMargins) {
    PlayManager run = begun();
    for (int band = 0; band < 50; ++band) {
        // The lowest base trails the followed height by 15: 20 gives 5, and 30 gives 15.
        run.course.follow(20.0f + 10 * band);
        const auto& lowest = run.course.groups.front();
        ASSERT_EQ(lowest.base, 5 + 10 * band);
        for (const Obstacle& obstacle : lowest.obstacles) {
            EXPECT_NEAR(obstacle.shape.at.y, lowest.base + 5, 4.001);
            EXPECT_NEAR(obstacle.shape.at.x, 0, 19.251);
        }
        run.course.follow(20.1f + 10 * band);
        EXPECT_EQ(run.course.groups.size(), 3u);
    }
}

TEST(BbrRules, TheFirstTapIsAlwaysSafe) {
    for (int seed = 0; seed < 200; ++seed) {
        PlayManager run = begun(seed);
        // Without items no power jump can carry the rocket through an obstacle and so hide a bad
        // start.
        for (auto& group : run.course.groups) group.items.clear();
        EXPECT_EQ(lasts(run, true, 45), 45) << seed;
    }
}

TEST(BbrRules, CareWinsTheFruitAndBlindTappingSeldomDoes) {
    const int target = findByDappid("VivaVedeDavire")->farm.target;
    const auto wins = [&](int runs, int gap, auto wants) {
        int won = 0;
        for (int seed = 0; seed < runs; ++seed) {
            PlayManager run = begun(seed);
            // A tap that is wanted and taken is followed by gap frames; otherwise the next look
            // comes after 3. The cap on turns ends a run that neither loses nor reaches the
            // target.
            for (int turn = 0; turn < 9000 && run.loss == Loss::none && run.score() < target; ++turn)
                advanceFrames(run, wants(run) && run.tap() ? gap : 3);
            won += run.score() >= target;
        }
        return won;
    };
    EXPECT_GE(wins(20, 18, wantsTap), 16);
    for (int gap : {8, 20, 45}) EXPECT_LE(wins(50, gap, [](auto&) { return true; }), 2) << gap;
}

using BbrPlay = test::PlayTest;

TEST_F(BbrPlay, ThePauseButtonIsNoTapAndARunLeftAloneEndsOnce) {
    openAndStart("VivaVedeDavireMain");
    player.wait(1);
    player.tapAt(pauseButton);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.5);
    EXPECT_TRUE(the<Flight>().rules.player.isWaiting);
    player.tapAt({540, 1200});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }, 60));
    // Waits on after the result, so that a second ending would show as a second play.
    player.wait(1);
    EXPECT_EQ(user().play, 1);
    EXPECT_EQ(user().score, 0);  // though it fell below its start
}

}  // namespace
}  // namespace Tovani::Game::Racing::BBR
