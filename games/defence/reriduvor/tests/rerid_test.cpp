/*
 * Checks the rules of the court mostly without a screen, by stepping the score, the fist and the
 * whole run by hand and reading their state or events. The last test plays the real game through
 * the fixture, since fingers, the slow end and the stored level need the scene around the rules.
 */
#include <gtest/gtest.h>

#include "games/defence/reriduvor/field.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::ReridUvor {

using namespace engine;

TEST(ReridRules, TheLastLevelsAreJumpedAndKeepTheLastSpeed) {
    constexpr ReridLevelInfo five[]{{0, 0}, {10, 1}, {20, 2}, {30, 3}, {40, 4}};
    ReridScoreManager scores{five};
    // The totals are 1, 10, 11, 20 and 30. At 20 the third level is announced, yet `level` goes
    // straight to 5, so reaching 30 announces nothing more.
    for (auto [add, announced, level] : {std::tuple{1, 0, 1}, {9, 2, 2}, {1, 0, 2}, {9, 3, 5}, {10, 0, 5}}) {
        EXPECT_EQ(scores.AddScore(add), announced);
        EXPECT_EQ(scores.level, level);
    }
    EXPECT_EQ(scores.SpeedIncrement(), 4);
}

TEST(ReridRules, APressTurnsAndOnlyALongOneBoosts) {
    ReridPlayerController fist;
    for (int frame = 0; frame < 60; ++frame) {
        fist.advance(1.0f / 60, true, frame == 0);
        // Eleven steps have passed, about 0.18 seconds, and the held press must not have raised
        // the speed yet.
        if (frame == 10) {
            EXPECT_EQ(fist.currentSpeed, fist.Speed);
        }
    }
    EXPECT_FALSE(fist.rotateToRight);
    EXPECT_NEAR(fist.currentSpeed, fist.SpeedBoost, 1);
}

TEST(ReridRules, ARingSwallowsOneAndTheLastLifeIsLostOnce) {
    Random chance;
    ReridGameManager run(chance);
    run.isPlaying = true;
    run.ExtraDefenses = {{10, 0, 0}};
    // Six imps start at one spot just outside the ring. It may take only one, and the arrivals
    // must stop at DefaultLives.
    for (int i = 1; i < 7; ++i) run.EnemyPool[i] = {.Speed = 10, .at = {11, 0}, .on = true};
    advanceFrames(run, 30);
    const auto events = run.takeEvents();
    EXPECT_EQ(std::ranges::count(events, Event::swallowed, &Event::kind), 1);
    EXPECT_EQ(std::ranges::count(events, Event::arrived, &Event::kind), DefaultLives);
    EXPECT_FALSE(run.isPlaying);
    EXPECT_EQ(run.scores.score, 0);
}

TEST(ReridRules, AFingerThatOnlyRestsMissesTheFruit) {
    int reached = 0;
    for (int seed = 1; seed <= 40; ++seed) {
        Random chance(seed);
        ReridGameManager run(chance);
        // The finger is down in each step and never lifted, so the run lasts until the rules end
        // it.
        for (run.isPlaying = true; run.isPlaying;) run.advance(1.0f / 60, true);
        reached += run.scores.score >= findByDappid("reridUvor")->farm.target;
    }
    EXPECT_LE(reached, 1);
}

using ReridPlay = test::PlayTest;

TEST_F(ReridPlay, ASecondFingerTurnsNothingAndTheSlowEndLeavesTimeAndLevelAsNew) {
    openAndStart("ReridUvorMain");
    ReridGameManager& run = the<Field>().run;
    for (int finger : {0, 1}) {
        player.wait(0.5);
        player.touch({300 + 400.0f * finger, 1500}, finger);
    }
    player.wait(0.1);
    EXPECT_FALSE(run.fist.rotateToRight);
    player.letGo();
    user().set("level", 3);
    // With one life left, a single imp ends the run. The scale of time must drop and then return
    // to 1, and the stored level must go from 3 back to 0.
    run.Lives = 1;
    run.EnemyPool.back() = {.on = true};
    player.wait(0.8);
    EXPECT_LT(Time::scale, 0.6f);
    player.wait(0.4);
    EXPECT_EQ(Time::scale, 1);
    EXPECT_EQ(user().number("level"), 0);
}

}  // namespace Tovani::Game::ReridUvor
