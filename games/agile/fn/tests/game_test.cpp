/*
 * Checks the rules alone on seeded courses, then the whole game through taps, reports and the
 * account. The rule tests step FNPlayerController or the course directly and need no scene. The
 * play tests put an enemy and a coin near the ninja, so that a single tap gives a known score.
 * They compare the account with its balance at the start, because what counts is that coins arrive
 * exactly once.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/data/settings.h"
#include "games/agile/fn/game_manager.h"
#include "games/agile/fn/tests/pilot.h"
#include "platform/account/base_user.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Agile::FN {

TEST(FnRules, EveryCourseCanBeRunWithATenthOfASecondBetweenLandingAndSlash) {
    for (int seed = 0; seed < 30; ++seed) {
        // A fixed seed repeats the same course, and a failure prints which one it was.
        FNPlayerController ninja{engine::Random(seed)};
        ninja.isTutorialMode = false;
        // Six steps of a sixtieth make the tenth of a second.
        EXPECT_TRUE(planJumps(ninja, 250, 6)) << seed;
    }
}

TEST(FnRules, ASecondLiesBetweenTwoThingsToDoAndCoinsComeOften) {
    constexpr int courses = 50;
    int coins = 0;
    for (int seed = 0; seed < courses; ++seed) {
        FNPlatformGenerate course{engine::Random(seed)};
        // Sets, because the same figure or coin is met again in many rounds; they also sort the
        // tasks from left to right for the comparison below.
        std::set<float> tasks, seen;
        for (float time = 0; time < 150; time += 0.1f) {
            course.follow(FNPlayerController::speed * time, time);
            for (const auto& obstacle : course.obstacles) tasks.insert(obstacle.position.x);
            // Stops short of the last roof, whose bridge is not decided until another follows it.
            for (size_t i = 1; i < course.platforms.size(); ++i)
                if (!course.platforms[i - 1].bridge) tasks.insert(course.platforms[i - 1].right());
            // The home stays fixed while the coin's position bobs, so each is counted once.
            for (const auto& coin : course.coins) seen.insert(coin.home.x);
        }
        coins += static_cast<int>(seen.size());
        // At this speed a distance of 10 is one second's run.
        for (auto it = std::next(tasks.begin()); it != tasks.end(); ++it)
            EXPECT_GE(*it - *std::prev(it), FNPlayerController::speed) << seed;
    }
    EXPECT_GT(coins, 8 * courses);
}

TEST(FnRules, TwoJumpsNoSlashInTheAirAndNothingAtTheBottom) {
    using enum FNPlayerController::Act;
    FNPlayerController ninja{engine::Random(1)};
    // In order: the bottom strip does nothing, the roof gives a jump, a slash fails in the air, a
    // second jump works and a third does not. Five steps between presses are too few for him to
    // land.
    for (auto [where, act] :
         {std::pair{Vec2{0.2f, 0.1f}, none}, {leftHalf, jump}, {rightHalf, none}, {leftHalf, jump}, {leftHalf, none}}) {
        EXPECT_EQ(ninja.CheckMovement(where), act);
        EXPECT_FALSE(ninja.isTutorialMode);
        for (int i = 0; i < 5; ++i) ninja.advance();
    }
}

TEST(FnRules, EnemiesAreSlashedAndFriendsJumpedOver) {
    using enum FNPlayerController::Death;
    // Too low to act, but still a press, so he runs straight into whatever stands there.
    const Vec2 idle{0.5f, 0};
    struct Case {
        bool enemy;
        Vec2 press;
        FNPlayerController::Death death;
        int score = 0;
    };
    // An enemy is worth a point when slashed, catches him when leapt over and stops him when
    // ignored. A friend may only be leapt over, and that is the one case where he survives without
    // scoring.
    for (const Case& c : {Case{true, rightHalf, none, 1},
                          {true, leftHalf, caught},
                          {true, idle, hitEnemy},
                          {false, rightHalf, wrongKill},
                          {false, leftHalf, none},
                          {false, idle, hitBaby}}) {
        FNPlayerController ninja{engine::Random(1)};
        ninja.course.obstacles.push_back({ninja.position + Vec2{2, 0}, c.enemy});
        ninja.course.coins.push_back({ninja.position + Vec2{2, 1}});
        ninja.CheckMovement(c.press);
        // One second takes him at most 10 forward, from -5 to 5, still on the first roof that ends
        // at 12.
        for (int i = 0; i < 60; ++i) ninja.advance();
        EXPECT_EQ(ninja.death, c.death);
        EXPECT_TRUE(ninja.isLose() || ninja.course.coins.at(0).takenAt != never) << "the coin behind the figure";
        EXPECT_EQ(ninja.score, c.score);
    }
}

using FnPlayTest = Tovani::test::PlayTest;

TEST_F(FnPlayTest, TheGiftComesOnceAndReachesTheAccountWithTheRunsCoins) {
    engine::settings().setText("KORVU_NEXT_DAILY_REWARD_TIME", "soon");
    open("zovavAzude");
    auto& game = the<FNGameManager>();
    ASSERT_TRUE(player.tap("礼物"));
    player.wait(8);
    ASSERT_TRUE(player.tap("收下"));
    player.wait(0.5);
    ASSERT_TRUE(player.tap("礼物"));
    player.wait(5);
    const int gift = game.shell.user().number("gold_coins");
    EXPECT_GE(gift, 20);
    EXPECT_LE(gift, 50);

    const auto before = BaseUser::GetGoldCoins();
    ASSERT_TRUE(player.tap("角色"));
    player.wait(1);
    ASSERT_TRUE(player.tap("出发"));
    player.wait(1);
    // Each run scores one point. Against a best of 5 nothing is reported and the coin joins the
    // gift; against 0 the report takes them all and leaves none.
    for (const int best : {5, 0}) {  // only a new best is reported, and takes the coins along
        user().best_score = best;
        auto& ninja = the<FNGameManager>().ninja;
        ninja.course.obstacles.push_back({ninja.position + Vec2{1.5f, 0}});
        ninja.course.coins.push_back({{0, 1}, ninja.time});
        player.tapAt({800, 900});
        player.wait(5);
        EXPECT_EQ(user().number("gold_coins"), best ? gift + 1 : 0);
        if (best) {
            ASSERT_TRUE(player.tap("再来一次"));
            player.wait(1);
        }
    }
    // The gift and one coin from each of the two runs.
    EXPECT_EQ((BaseUser::GetGoldCoins() - before).toInt(), gift + 2);
}

TEST_F(FnPlayTest, ARunEndedFromThePauseCountsAndItsCoinsOutlastARefreshButNotInAChallenge) {
    const auto before = BaseUser::GetGoldCoins();
    // The ordinary run brings one coin to the account. The challenge adds none, so the expected
    // total stays at 1.
    for (bool challenged : {false, true}) {
        if (challenged) playForProduct("zovavAzude");
        openAndStart("zovavAzude");
        player.wait(0.5);
        auto& ninja = the<FNGameManager>().ninja;
        ninja.course.obstacles.push_back({ninja.position + Vec2{1.5f, 0}});
        ninja.course.coins.push_back({ninja.position + Vec2{0, 1}, ninja.time});
        player.tapAt({800, 900});
        player.key("escape");
        ASSERT_TRUE(player.tap("结算"));
        ASSERT_TRUE(player.waitFor([&] { return player.sees(challenged ? "挑战成功" : "新纪录"); })) << player.texts();
        answers();
        EXPECT_EQ((BaseUser::GetGoldCoins() - before).toInt(), 1);
        // Asks for the account again, so that the second check does not rest on the balance held
        // before.
        BaseUser::Refresh([](const BaseUser*) {});
        answers();
        EXPECT_EQ((BaseUser::GetGoldCoins() - before).toInt(), 1);
        player.wait(2);  // until the chest has opened
    }
}

TEST_F(FnPlayTest, CoinsReachTheAccountOnceWhateverBecomesOfTheirReports) {
    const engine::Decimal before = BaseUser::GetGoldCoins();
    int score = 0, coins = 0;
    for (const char* first : {"error", "status", "lost", "cut"}) {
        // Four faults for the first report times three for the second make twelve pairs; the empty
        // kind leaves the second report undisturbed.
        for (const char* second : {"", "error", "cut"}) {
            SCOPED_TRACE(engine::concat(first, ", then ", second));
            for (const std::string kind : {first, second}) {
                open("zovavAzude");
                the<Shell>().startRun();
                answers();
                if (!kind.empty()) fault(kind, "ZovavAzudeGameOver");
                user().add("gold_coins", 10);
                coins += 10;
                // The score rises with each run, so that each beats the last best and is reported.
                user().score = ++score;
                the<Shell>().endRun();
                answers();
            }
            // Visits elsewhere give unsettled reports time to be dealt with before the count.
            for (int visits = 0; visits < 3; ++visits) {
                wait(0.1);
                open("Shop");
                player.wait(2);
                answers();
            }
            BaseUser::Refresh([](const BaseUser*) {});
            answers();
            // Equality catches a lost coin as well as one paid twice: each pair of runs adds 20,
            // making 240 at the end.
            EXPECT_EQ(BaseUser::GetGoldCoins() - before, coins);
            // Nothing may remain with the game either, or a later report would carry the same
            // coins again.
            EXPECT_EQ(GameRecord::of(*findByDappid("zovavAzude")).user().number("gold_coins"), 0);
        }
    }
}

}  // namespace Tovani::Game::Agile::FN
