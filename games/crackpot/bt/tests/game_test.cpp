/*
 * Checks the flight rules of BT on a bare boss, then the whole game through a virtual player. The
 * rule tests step time by hand and compare exact speeds and heights, so each changed factor shows
 * up here. The play tests cover the pause, the stored boss and the way from one run into the next.
 */
#include <gtest/gtest.h>

#include "engine/core/random.h"
#include "engine/data/settings.h"
#include "games/crackpot/bt/boss_controller.h"
#include "games/crackpot/bt/toss.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Crackpot::BT {

TEST(BtRules, AShotDependsOnWhereTheBossIs) {
    struct Case {
        float y, range, speed, fallingSpeed, flyingTime, newRange;
    };
    // Below the shooter a shot is strong, above it light; at 0 and exactly at the reach it does
    // nothing. A reach of 19 still grows, to 22.8, and from there it stays.
    for (const Case& c : {Case{-1, 5, 4.5f, -6.75f, 1.2f, 6}, Case{4.9f, 5, 3.6f, -3.96f, 1.1f, 5.75f},
                          Case{0, 5, 0, 0, 1, 5}, Case{5, 5, 0, 0, 1, 5}, Case{-1, 19, 4.5f, -6.75f, 1.2f, 22.8f},
                          Case{-1, 22.8f, 4.5f, -6.75f, 1.2f, 22.8f}}) {
        MoveShootedCharacter boss;
        boss.y = c.y, boss.distanceDeTir = c.range;
        boss.Shooting();
        EXPECT_FLOAT_EQ(boss.speed, c.speed);
        EXPECT_FLOAT_EQ(boss.fallingSpeed, c.fallingSpeed);
        EXPECT_FLOAT_EQ(boss.FlyingTime, c.flyingTime);
        EXPECT_FLOAT_EQ(boss.distanceDeTir, c.newRange);
    }
}

TEST(BtRules, AnEarlierShotEndsTheRiseAndTheBestHeightStays) {
    MoveShootedCharacter boss;
    // From -0.2 this is a strong shot: speed 4.5 for 1.2 seconds, which puts him at 4.3 after one
    // second, counted as 4.
    boss.Shooting();
    boss.advance(1);
    EXPECT_EQ(boss.current_score, 4 * 35);
    ASSERT_EQ(boss.Shooting(), Shot::light);
    boss.advance(0.25f);
    // The first timer had 0.2 seconds left, so he turns within this step although the second shot
    // is fresh. He still rises by 5.4 * 0.25, to 5.65.
    EXPECT_FLOAT_EQ(boss.speed, -1.1f * 5.4f);
    EXPECT_FLOAT_EQ(boss.y, 5.65f);
    boss.advance(2);
    // Two seconds at -5.94 take him to about -6.23, past the limit of -6.
    EXPECT_TRUE(boss.done);
    EXPECT_EQ(boss.Shooting(), Shot::none);
    EXPECT_EQ(boss.current_score, 0);
    // The peak of 5.65 counts as 5 whole units of 35 metres.
    EXPECT_EQ(boss.score, 175);
}

TEST(BtRules, SteadyBlindTappingHardlyEverWinsTheFruit) {
    engine::Random random(1);
    for (int gap : {6, 12, 15, 20, 30}) {
        int won = 0;
        for (int run = 0; run < 100; ++run) {
            MoveShootedCharacter boss;
            while (!boss.done) {
                boss.Shooting();
                // The gap wavers a little round its length, and the fixed seed keeps the outcome
                // the same from run to run.
                advanceFrames(boss, gap + random.range(-2, 3));
            }
            won += boss.score >= findByDappid("RariZava")->farm.target;
        }
        EXPECT_LE(won, 6) << gap;
    }
}

using BtPlay = test::PlayTest;

TEST_F(BtPlay, HeRisesOnAfterAPause) {
    open("vorlap");
    ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
    player.key("escape");
    player.wait(3);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.2);
    // The opening kick multiplies 3 by 1.5, and the three paused seconds must not have used up its
    // flying time.
    EXPECT_FLOAT_EQ(the<Toss>().boss.speed, 4.5f);
}

TEST_F(BtPlay, TheChosenBossIsKeptAndASecondRunStartsFromNothing) {
    engine::settings().setInt("RariZavaBoss", 99);
    open("RariZava/MainMenu");
    // The bad index 99 was read as boss 0, which the menu stores as selection 1.
    EXPECT_EQ(engine::settings().getInt("RariZavaOnSelectBoss"), 1);
    ASSERT_TRUE(player.tap("老板"));
    ASSERT_TRUE(player.tap("火鸡老板"));
    EXPECT_EQ(engine::settings().getInt("RariZavaBoss"), 2);
    EXPECT_EQ(engine::settings().getInt("RariZavaOnSelectBoss"), 3);
    player.wait(0.5);
    user().best_score = 1;  // the boss doesn't wait for him any more
    ASSERT_TRUE(player.tap("开始"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }, 8));
    player.wait(1);
    // Nobody taps, so the opening kick alone counts: 4.5 for 1.2 seconds from -0.2 reaches about
    // 5.2, or 5 units of 35 metres.
    EXPECT_EQ(sent("RariZavaGameOver")["body"]["score"].toInt(), 175);
    ASSERT_TRUE(player.tap("再来一次"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "VorlapMain" && the<Shell>().playing(); }));
    // The new run must have begun with a score of its own instead of the last 175.
    EXPECT_LT(user().score, 175);
    EXPECT_EQ(BossController::Boss(), 2);
}

}  // namespace Tovani::Game::Crackpot::BT
