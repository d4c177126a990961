/*
 * Checks the staircase duel at two depths. The StairRules tests build a GameManager and step it
 * directly, setting the aim by hand instead of waiting for the swing. The StairPlay tests go
 * through the real screens, because paying, saved files, records and skins involve the shop and
 * the shell.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/data/files.h"
#include "engine/data/settings.h"
#include "games/defence/stair/stores.h"
#include "games/defence/stair/ui_manager.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Defence::MG {

using namespace engine;

namespace {

// Takes the distance sideways without its sign, as the aim is measured from the horizontal on the
// side the hero faces.
float aimAt(const GameManager& level, Vec2 point) {
    const Vec2 way = point - level.gunPivot();
    return angleOf({std::abs(way.x), way.y});
}

// Takes the level by value, so a shot can be tried without spending it; the copy still draws from
// the same dice. Old events are dropped first, and the 20 seconds leave time for the enemy's
// answer.
std::vector<Event::Kind> outcomeOf(GameManager level, float aim) {
    level.takeEvents();
    level.aim = aim;
    level.Shoot();
    advanceFor(level, 20);
    std::vector<Event::Kind> kinds;
    for (const Event& event : level.takeEvents())
        if (event.kind >= Event::head && event.kind != Event::levelPassed) kinds.push_back(event.kind);
    return kinds;
}

}  // namespace

TEST(StairRules, OnEveryPairOfFlightsHeadAndBodyCanBeHitAndAMissEndsTheRunOnce) {
    Random chance;
    GameManager level(chance, 200, {});
    level.IsStartGame = true;
    std::set<std::pair<int, int>> pairs;
    while (!level.IsGameOver) {
        advanceFor(level, 3.5f);
        ASSERT_TRUE(level.mayShoot());
        const float head = aimAt(level, level.enemy->head().centre());
        EXPECT_LT(head + 2, level.highestAim);
        EXPECT_EQ(outcomeOf(level, head), std::vector{Event::head});
        EXPECT_EQ(outcomeOf(level, aimAt(level, level.enemy->body().centre())), std::vector{Event::body});
        EXPECT_EQ(outcomeOf(level, 0), std::vector{Event::heroHit});
        // The first flight has no predecessor. Flights have 3 to 6 steps, which makes the 16 pairs
        // expected below.
        if (const int i = level.currentStairs) pairs.insert({level.StairsList[i - 1].steps, level.StairsList[i].steps});
        level.aim = head;
        level.Shoot();
        advanceFor(level, 1);
    }
    EXPECT_EQ(level.currentKills, 105);
    EXPECT_EQ(pairs.size(), 16u);
}

TEST(StairRules, ALateKillLetsTheHeroClimbAndABurstTakesNoSecondTap) {
    Random chance;
    GameManager level(chance, 0, {.CurrentType = WeaponType::MachineGun, .BulletsCount = 3});
    level.IsStartGame = true;
    advanceFor(level, 1.74f);
    level.Shoot();
    advanceFor(level, 0.1f);
    // Falls within the burst, so it must add nothing to the three shots counted below.
    level.Shoot();
    advanceFor(level, 1.1f);
    EXPECT_EQ(std::ranges::count(level.takeEvents(), Event::shot, &Event::kind), 3);
    ASSERT_TRUE(level.enemy && level.enemy->canShoot);
    // A bullet at rest inside the head, after the enemy has been allowed to shoot, stands for one
    // that hits late.
    level.bullets = {{level.enemy->head().centre(), {}}};
    advanceFor(level, 3);
    EXPECT_EQ(level.currentStairs, 1);
    EXPECT_TRUE(level.mayShoot());
}

using StairPlay = test::PlayTest;

TEST_F(StairPlay, AGunIsPaidOnceAndABrokenFileLeavesTheRows) {
    files::write("gun.data", "rows 1\n0 1 1\nnonsense");
    open("ZorureDidMain");
    answers();
    player.wait(0.3);
    user().set("gold_coins", 150);
    ASSERT_TRUE(player.tap("枪械"));
    // The first gun costs 300 and can't be had for 150, the second costs just that, and tapping it
    // again must charge nothing.
    for (const char* gun : {"四连发", "散弹枪", "散弹枪"}) ASSERT_TRUE(player.tap(gun));
    EXPECT_EQ(user().number("gold_coins"), 0);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("0.00"); }));
    open("ZorureDidMain");
    EXPECT_EQ(the<UIManager>().level.weapon.CurrentType, WeaponType::Shotgun);
    files::remove("gun.data");
}

TEST_F(StairPlay, ALevelCarriesTheScoreOnAndASkinOutlastsTheRun) {
    openAndStart("ZorureDidMain");
    GameManager& level = the<UIManager>().level;
    player.wait(2);
    // A stored level of 0 needs 5 kills, so the next one passes the level.
    level.currentKills = 4;
    level.aim = aimAt(level, level.enemy->head().centre());
    level.Shoot();
    ASSERT_TRUE(player.waitFor([&] { return level.MissionKillsCount == 6; }));
    EXPECT_EQ(user().score, 10);
    // The second skin asks for level 2, which has just been reached, and the third for level 3.
    EXPECT_TRUE(SkinManager(the<Shell>().spec).wear(1));
    EXPECT_FALSE(SkinManager(the<Shell>().spec).wear(2));
    user().best_score = 50;
    level.Shoot();
    player.wait(8);
    EXPECT_TRUE(player.sees("还差 40")) << player.texts();
    EXPECT_EQ(user().level, 1);
    open("ZorureDidMain");
    EXPECT_EQ(the<UIManager>().skin.id, Picture("horse-face").id);
}

TEST_F(StairPlay, WhoLeavesWithARecordMayWearWhatItsLevelOpens) {
    openAndStart("ZorureDidMain");
    // A score of 10 beats the best of 5, so leaving makes a record, and its level 2 is what opens
    // the second skin.
    user().best_score = 5, user().score = 10, user().level = 2;
    player.key("escape");
    player.wait(0.5);
    ASSERT_TRUE(player.tap("离开"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    EXPECT_TRUE(SkinManager(the<Shell>().spec).wear(1)) << "as the shop promises";
}

}  // namespace Tovani::Game::Defence::MG
