/*
 * Checks that the score keeps the best height, then that play without looking can't earn the
 * prize. The played tests open a fresh run for each pattern, press until the run ends or the time
 * is up, and compare the score with the farm's target.
 */
#include <gtest/gtest.h>

#include "platform/kit/swing/swing_scene.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game;

TEST(SpiderUpRules, TheScoreIsTheBestWholeHeight) {
    int score = -3;
    // Each result is fed back as the old score, so the order of the pairs matters: -5 lifts -3 to
    // 0, and the final 1 must leave the 4 alone. The x of 50 has no say.
    for (auto [y, best] : {std::pair{-5.0f, 0}, {3.7f, 3}, {3.9f, 3}, {4.2f, 4}, {1, 4}})
        EXPECT_EQ(score = InGameScore(ScoreType::BestYPosition, {50, y}, score), best) << y;
}

using SpiderUpPlay = Tovani::test::PlayTest;

TEST_F(SpiderUpPlay, PressingOnePlaceEndsTheRunOnceAndWinsNothing) {
    for (engine::Vec2 place : {engine::Vec2{540, 500}, {640, 500}, {300, 700}, {540, 1850}}) {
        openAndStart("SpiderUpMain");
        player.wait(0.5);
        Shell& shell = the<SwingScene>().shell;
        // Read after the start, so that each place is judged by its own single run.
        const int plays = shell.user().play;
        // At most 40 presses of 0.5 each, about 20 in all.
        for (int i = 0; i < 40 && shell.playing(); ++i) player.hold(place, 0.4), player.wait(0.1);
        player.wait(2);
        EXPECT_EQ(shell.user().play, plays + 1) << place.x;
        EXPECT_LT(shell.user().score, shell.spec.farm.target) << place.x;
    }
}

TEST_F(SpiderUpPlay, WhoAlternatesWithoutLookingWinsNothing) {
    for (double beat : {0.3, 0.6, 0.9})
        for (float aside : {150, 300}) {
            openAndStart("SpiderUpMain");
            player.wait(0.5);
            Shell& shell = the<SwingScene>().shell;
            // The sign of aside flips after every press, which alternates left and right of 540.
            // The limit of 25 stops a rhythm that keeps climbing; without presses the run then has
            // to end within 10.
            for (const double end = player.now() + 25; shell.playing() && player.now() < end; aside = -aside)
                player.hold({540 + aside, 500}, beat), player.wait(0.1);
            EXPECT_TRUE(player.waitFor([&] { return !shell.playing(); }, 10));
            player.wait(2);
            EXPECT_LT(shell.user().score, shell.spec.farm.target) << beat << " " << aside;
        }
}
