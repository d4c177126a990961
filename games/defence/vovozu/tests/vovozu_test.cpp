/*
 * Checks the rules on a bare GameManager, then the whole scene through a virtual player. Rule
 * tests that need enemies place them by hand with playing still false, so no wave joins in; the
 * boss test calls NextWave instead. Scene tests that need a saved run write it before begin opens
 * the game, since that is when it is loaded.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/defence/vovozu/field.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::VovoZU {

using namespace engine;

TEST(VovozuRules, PricesStepAndMergingLeavesThemAlone) {
    for (auto [owned, price] : {std::pair{0, 20}, {4, 60}, {9, 120}, {14, 230}, {21, 500}})
        EXPECT_EQ(priceAfter(owned), price);
    // 480 is fifteen dice at 32 each, a board full of level 6.
    EXPECT_GT(priceAfter(480), 0);
    Random chance;
    GameManager run(chance);
    // Two dice and their merge cost 150 together, so this falls one coin short.
    run.coins = 149;
    run.buy(Red, 0), run.buy(Red, 1);
    EXPECT_EQ(run.move(0, 0), Drop::refused);
    EXPECT_EQ(run.move(0, 1), Drop::notEnoughMoney);
    ++run.coins;
    EXPECT_EQ(run.move(0, 1), Drop::merged);
    EXPECT_EQ(run.coins, 0);
    // One die of level 2 counts as two of level 1, so the price is the one from before the merge.
    EXPECT_EQ(run.cost(Red), 40);
}

TEST(VovozuRules, ARedDieFiresOnceASecondAndSplitsToTheNextNearest) {
    Random chance;
    GameManager run(chance);
    run.slots[0].emplace(Red, 3, Vec2{});
    for (int id = 1; id <= 4; ++id)
        run.enemies.push_back({.id = id, .hp = 100, .startSpeed = 0, .at = {20.0f + 5 * id, 0}});
    advanceFrames(run, 350);
    // Enemy 1 is the target, 2 and 3 get the splits, and 4 lies one place beyond them.
    for (const Enemy& enemy : run.enemies) EXPECT_EQ(enemy.hp, enemy.id < 4 ? 70 : 100) << enemy.id;
}

TEST(VovozuRules, ABlueShotHurtsWhoIsCloseButSlowsOnlyItsTarget) {
    Random chance;
    GameManager run(chance);
    run.slots[0].emplace(Blue, 1, Vec2{});
    for (float x : {20.0f, 24.0f, 40.0f})
        run.enemies.push_back({.id = static_cast<int>(x), .hp = 9, .startSpeed = 0, .at = {x, 0}});
    advanceFrames(run, 40);
    for (const Enemy& enemy : run.enemies) {
        // The blast reaches 6 units around the target at 20: 24 is inside, 40 is not.
        EXPECT_EQ(enemy.hp, enemy.id < 40 ? 8 : 9);
        EXPECT_EQ(enemy.slowTimer > 0, enemy.id == 20);
    }
}

TEST(VovozuRules, ABossPaysOnceHoweverHardItIsHit) {
    Random chance;
    GameManager run(chance);
    run.waveIndex = 9;
    run.NextWave();
    ASSERT_EQ(run.enemies.at(0).hp, 100);
    for (int i = 0; i < 3; ++i) {
        // The later bullets still find the boss, whose body stays for 0.4 s, but its death is
        // already paid.
        run.bullets.push_back({Black, run.enemies[0].at, run.enemies[0].id, 100});
        run.advance(0.02f);
    }
    EXPECT_EQ(run.score, 100);
    // The second step finds nobody alive and starts wave 11.
    EXPECT_EQ(run.waveIndex, 11);
}

class VovozuPlay : public test::PlayTest {
protected:
    void begin() {
        openAndStart("VovoZUMain");
        player.wait(0.5);
    }
    Vec2 on(Vec2 place) { return player.at(*the<Field>().table, place); }
};

TEST_F(VovozuPlay, ADieInTheHandIsSavedInItsCellAndMergesWithNothing) {
    settings().setInt("VovoZUCell02", 1);  // its level is missing
    settings().setInt("VovoZUFirstLaunch", 1);
    settings().setInt("VovoZUCoins", 200);
    begin();
    player.drag({on(shopPlace(Black)), on(cellPlace(0) * unit)});
    ASSERT_TRUE(player.tap("迎战"));
    player.touch(on(cellPlace(0) * unit));
    player.frame();
    // The finger isn't lifted, so the die hovers over its match while the wave is cleared and
    // saved.
    player.touch(on(cellPlace(1) * unit));
    ASSERT_TRUE(player.waitFor([] { return settings().getInt("VovoZUCurrentWave") == 1; }, 10));
    open("VovoZUMain");
    EXPECT_GT(user().best_score, 0);  // nobody has to lose for a first record
    const GameManager& run = the<Field>().run;
    ASSERT_TRUE(run.slots[0] && run.slots[1]);
    EXPECT_EQ(run.slots[1]->level, 1);
    // 200 less 30 for the second black die, plus 10 for the single enemy of wave 1.
    EXPECT_EQ(run.coins, 180);
}

TEST_F(VovozuPlay, ManyArrivalsEndTheRunOnceAndKeepTheSave) {
    settings().setInt("VovoZUCurrentWave", 4);
    begin();
    const int plays = user().number("play");
    ASSERT_TRUE(player.tap("迎战"));
    ASSERT_TRUE(player.tap("×1"));
    the<Field>().run.score = 90;
    // Wave 5 sends five enemies past an empty board. None is killed, so no cleared wave replaces
    // the saved 4.
    player.wait(16);
    EXPECT_TRUE(player.sees("新纪录"));
    EXPECT_FALSE(player.sees("清空棋盘"));
    EXPECT_EQ(Time::scale, 1);
    EXPECT_EQ(user().number("play"), plays + 1);
    EXPECT_EQ(settings().getText("VovoZUDelete"), "yes");
    EXPECT_EQ(settings().getInt("VovoZUCurrentWave"), 4);
}

TEST_F(VovozuPlay, ABoardTooWeakForItsBossCanStartOver) {
    settings().setInt("VovoZUCurrentWave", 19);
    // Code 4 is a yellow die, which earns coins but never shoots, so the boss of wave 20 gets
    // through.
    settings().setInt("VovoZUCell03", 4);
    begin();
    ASSERT_TRUE(player.tap("迎战"));
    player.wait(15);
    // Cancelled once first, to show that the save stays until the player confirms.
    for (const char* text : {"清空棋盘", "取消", "清空棋盘"}) {
        ASSERT_TRUE(player.tap(text));
        player.wait(0.5);
    }
    EXPECT_EQ(settings().getInt("VovoZUCurrentWave"), 19);
    ASSERT_TRUE(player.tap("确定"));
    player.wait(1);
    EXPECT_TRUE(player.sees("迎战"));
    EXPECT_EQ(the<Field>().run.waveIndex, 0);
    EXPECT_FALSE(the<Field>().run.slots[2]);
}

TEST_F(VovozuPlay, ASecondFingerACancelAndAPauseDropNoDie) {
    begin();
    const GameManager& run = the<Field>().run;
    const auto carry = [&](int finger, Type type, int cell) {
        for (Vec2 at : {shopPlace(type), cellPlace(cell) * unit}) player.touch(on(at), finger), player.frame();
    };
    carry(0, Black, 0), carry(1, Red, 1);
    player.lift(1);
    Input::feed({TouchEvent::Cancel, 0, {}});
    player.frame();
    player.letGo();
    player.frame();
    carry(0, Black, 0);
    player.key("escape");
    player.letGo();
    ASSERT_TRUE(player.tap("继续"));
    // A first die costs exactly 20, so any drop that went through would show in the purse.
    EXPECT_EQ(run.coins, 20);
}

}  // namespace Tovani::Game::VovoZU
