/*
 * Checks the game on two levels. The PbRules tests drive a GameManager directly, with fixed seeds
 * and no scene. The PbPlay tests have the stored settings at hand: one plays whole careers with
 * the pilot from ace.h, and the others open the scene and work it by touches and button captions.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/racing/pb/numbers.h"
#include "games/racing/pb/sortie.h"
#include "games/racing/pb/tests/ace.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Racing::PB {
namespace {

constexpr float tick = 1 / 60.0f;
constexpr int most = std::numeric_limits<int>::max();

GameManager flying(int dmg) {
    GameManager game(0.5625f, 1);
    game.reset(0, dmg, 0.3f);
    return game;
}

TEST(PbRules, NumbersAreShortened) {
    for (auto [n, text] : {std::pair{0, "0"},
                           {999, "999"},
                           {1000, "1.00k"},
                           {1235, "1.24k"},
                           {12399, "12.4k"},
                           {123456, "123k"},
                           {999995, "999k"},
                           {1234567, "1.23m"},
                           {most, "2.15b"}})
        EXPECT_EQ(GetMoneyString(n), text);
    // Hp is cut where money is rounded: 12399 is 12.3K here but 12.4k above. It also has no step
    // beyond M, so the largest int reads 2147M.
    for (auto [n, text] :
         {std::pair{999, "999"}, {1005, "1.00K"}, {12399, "12.3K"}, {2000000, "2.00M"}, {most, "2147M"}})
        EXPECT_EQ(GetHpString(n), text);
}

TEST(PbRules, EveryRowHasOneWeakBlockAndEveryThirteenthWaveIsABoss) {
    EXPECT_EQ(GameManager::firstAverageHp(20), 321);
    GameManager game = flying(1);
    for (int wave = 1; wave <= 120; ++wave) {
        // Read before SpawnWave, which may raise it: the new row is measured against the average
        // from before the spawn.
        const int average = game.averageHp;
        // Leaves only the new wave in the list, so that the counts below see a single row.
        game.blocks.clear();
        game.SpawnWave();
        ASSERT_EQ(game.blocks[0].boss.has_value(), wave % 13 == 0);
        EXPECT_EQ(game.averageHp > average, wave % 4 == 1);
        // Boss waves skip only the row checks. Wave 13 still has its average checked above, and as
        // 13 % 4 is 1, it must rise there.
        if (wave % 13 == 0) continue;
        EXPECT_EQ(std::ranges::count_if(game.blocks, [&](auto& one) { return one.destoyable && one.hp < average; }), 1);
        EXPECT_LE(std::ranges::count(game.blocks, false, &Block::destoyable), 1);
    }
}

TEST(PbRules, AHitScoresWhatItTakesOffUnlessItIsBoosted) {
    struct Case {
        Block block;
        int doubleScore;
        float boostTime;
        int score, destroyed;
    };
    // All shots do 10 damage to 3 hp. Plain, that scores the 3 taken off; with `doubleScore` at 1
    // it is 9; with boost time left it is 10, as much as the damage itself.
    for (const Case& one : {Case{{.hp = 3}, 0, 0, 3, 1},
                            {{.hp = 3}, 1, 0, 9, 1},
                            {{.hp = 3}, 1, 5, 10, 1},
                            {{.hp = 3, .earnScore = false}, 0, 0, 0, 1},
                            {{.hp = 3, .destoyable = false}, 0, 0, 0, 0}}) {
        GameManager game = flying(10);
        game.blocks = {one.block};
        game.doubleScore = one.doubleScore;
        game.player.dmgBoostTime = one.boostTime;
        advanceFrames(game, 45);
        EXPECT_EQ(game.score, one.score);
        EXPECT_EQ(game.destroyed, one.destroyed);
    }
}

TEST(PbRules, BoostsStackWithoutOverflowAndRunOut) {
    GameManager game = flying(70);
    Player& plane = game.player;
    // Each take multiplies by 480: 70 becomes 33600, then 16128000. The third would pass the int's
    // limit, so it stops at `most`, and the fourth must stay there.
    for (int expected : {33600, 16128000, most, most}) {
        plane.take(BoostType::dmg);
        EXPECT_EQ(plane.damage, expected);
    }
    for (float expected : {10, 20}) {
        plane.take(BoostType::atkSpeed);
        EXPECT_EQ(plane.speedBoostTime, expected);
    }
    // 0.3 * 0.7: the second take adds 10 s but doesn't shorten the interval again.
    EXPECT_FLOAT_EQ(plane.timeBetweenShoot, 0.21f);
    // The first block alone can fill the score to `most`, so the second shows that adding more
    // doesn't overflow.
    game.blocks = {{.at = {0, 1}, .hp = 5}, {.at = {0, 3}, .hp = 5}};
    // At 60 frames a second this is about 21.7 s, longer than the 20 s of speed boost, so both
    // values must be back.
    advanceFrames(game, 1300);
    EXPECT_EQ(game.score, most);
    EXPECT_EQ(plane.damage, 70);
    EXPECT_EQ(plane.timeBetweenShoot, 0.3f);
}

TEST(PbRules, ANewPlaneThatIsNotSteeredHardlyEverWinsTheFruit) {
    int won = 0;
    for (uint64_t seed = 0; seed < 100; ++seed) {
        GameManager game(0.5625f, seed);
        game.reset(0, 2, 0.3f);
        game.isPaused = false;
        while (game.player.active) game.advance(tick);
        // Adds 1 for a run that reaches the target, otherwise 0.
        won += game.score >= findByDappid("rovozOderi")->farm.target;
    }
    EXPECT_LE(won, 1);
}

using PbPlay = test::PlayTest;

TEST_F(PbPlay, WhatRunsEarnBuysTheWayPastOneBossAfterAnotherUpToTheThird) {
    for (uint64_t seed : {1, 2, 3}) {
        // Has to come before MoneyManager is made, as a new one reads the stored values; otherwise
        // the second seed would start with the upgrades of the first.
        for (auto key : {MoneyManager::MONEY, MoneyManager::DMG, MoneyManager::ATKSPEED})
            engine::settings().remove(key);
        MoneyManager money;
        GameManager game(0.5625f, seed);
        int runs = 0;
        // Bosses come in waves 13, 26 and 39, so reaching wave 40 means that the third is passed.
        for (; runs < 40 && game.wave_number < 40; ++runs) {
            game.reset(money.currentDmg, money.dmg(), money.atkSpeed());
            game.isPaused = false;
            while (game.player.active && game.wave_number < 40) {
                game.player.DragPlayer(nextX(game));
                game.advance(tick);
                game.takeEvents();
            }
            money.AddMoney(game.score);
            // Buys the upgrade with the lower level, damage when they are level, until Buy
            // refuses.
            while (money.Buy(money.currentAtkSpeed < money.currentDmg ? Upgrade::atkSpeed : Upgrade::damage)) {
            }
        }
        EXPECT_GE(runs, 5);
        EXPECT_LE(runs, 15);
    }
}

TEST_F(PbPlay, ACrashIsReportedAndPaidAndItsMoneyBuysOnlyWhatCostsLess) {
    // Stored before the scene opens, so that the menu finds attack speed at its top level and
    // shows MAX.
    engine::settings().setInt(MoneyManager::ATKSPEED, 999);
    open("RovozOderiMain");
    ASSERT_TRUE(player.tap("升级"));
    ASSERT_TRUE(player.tap("MAX"));
    ASSERT_TRUE(player.tap("完成"));
    player.wait(0.4);
    ASSERT_TRUE(player.tap("开始"));
    Sortie& sortie = the<Sortie>();
    ASSERT_TRUE(player.waitFor([&] { return sortie.rules.destroyed > 0; }, 20));
    // Put right on the plane, and indestructible so that no shot can clear it before the crash.
    sortie.rules.blocks.push_back({.at = sortie.rules.player.at, .hp = 1, .destoyable = false});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
    player.wait(1);
    const auto report = sent("RovozOderiGameOver")["body"];
    EXPECT_EQ(report["score"].toInt(), sortie.rules.score);
    EXPECT_EQ(report["destroyed_history"].toInt(), sortie.rules.destroyed);
    // A new MoneyManager reads the store, so this proves that the pay was saved and not just held
    // by the scene.
    EXPECT_EQ(MoneyManager().money, sortie.rules.score);

    MoneyManager& money = sortie.moneyManager;
    // The first damage upgrade costs 60, and the balance must be above the price: 60 is refused,
    // 61 buys and leaves 1.
    money.money = 60;
    EXPECT_FALSE(money.Buy(Upgrade::damage));
    money.money = 61;
    EXPECT_TRUE(money.Buy(Upgrade::damage));
    EXPECT_EQ(MoneyManager().money, 1);
    EXPECT_EQ(MoneyManager().currentDmg, 1);
}

TEST_F(PbPlay, ASecondFingerAndAPauseDoNotMakeThePlaneJump) {
    openAndStart("RovozOderiMain");
    const Vec2& plane = the<Sortie>().rules.player.at;
    player.wait(0.5);
    player.touch({300, 1500}), player.frame();
    // 192 pixels to the right move the plane by 1 unit. Were the second finger at 900 taken for
    // the same drag, it would add 408 / 192, over 2 units.
    player.touch({492, 1500}), player.frame();
    player.touch({900, 1200}, 1), player.frame();
    player.lift(), player.wait(0.1);
    EXPECT_NEAR(plane.x, 1, 0.01);
    player.key("escape");
    // The finger that is still down moves 800 pixels during the pause, and none of it may reach
    // the plane.
    player.touch({100, 1200}, 1), player.wait(0.5);
    player.lift(1);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.2);
    EXPECT_NEAR(plane.x, 1, 0.01);
}

}  // namespace
}  // namespace Tovani::Game::Racing::PB
