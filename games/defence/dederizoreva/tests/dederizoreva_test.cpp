/*
 * Checks the rules by stepping a bare `GameLoop`, and the avatar shop by playing through the app's
 * screens. The rule tests place meteors and read the pools directly, so they depend on slot order:
 * the first bullet of the first hold is expected in slot 0.
 */
#include <gtest/gtest.h>

#include "games/defence/dederizoreva/game_manager.h"
#include "games/defence/dederizoreva/shop_avatar.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::DederIzoreva {

namespace {

// Starts each test one step into a run, with meteor slot 0 cleared so that nothing there disturbs
// the counts.
class DederRules : public testing::Test {
protected:
    DederRules() {
        loop.newGameInit();
        loop.step();
        loop.metiorPool[0].active = false;
    }
    // Presses for `steps` steps, each of which lays one bullet while there is power for it.
    // `steps` must not be negative.
    void hold(int steps) {
        loop.startShooting();
        while (steps--) loop.step();
        loop.stopShooting();
    }
    auto bullets() const { return std::ranges::count(loop.bulletPool, true, &BulletScript::active); }

    // Must stay above `loop`, which is constructed from it.
    engine::Random chance;
    GameLoop loop{chance};
};

}  // namespace

TEST_F(DederRules, TheLastShotOfAFullCircleOnlySpendsPower) {
    hold(100);
    EXPECT_EQ(bullets(), 70);
    // 71 shots at 0.01 are paid for but only 70 leave a bullet: 1 - 0.71 = 0.29.
    EXPECT_NEAR(loop.powerCircle, 0.29, 1e-4);
}

TEST_F(DederRules, AHitReturnsItsOwnHoldAndNoOther) {
    hold(20);
    hold(30);
    // Puts a meteor just outside the first bullet of the 20-step hold. The hit gives back those
    // 20, so 30 bullets stay and the power is 1 - 0.5 + 0.2 = 0.7.
    loop.metiorPool[0] = {{true, loop.bulletPool[0].at * 1.1f, {}}};
    loop.step();
    EXPECT_EQ(loop.score, 1);
    EXPECT_EQ(bullets(), 30);
    EXPECT_NEAR(loop.powerCircle, 0.7, 1e-4);
}

TEST_F(DederRules, ANewcomersFirstMeteorWaitsForBeadsInItsWayAndOthersCostNothing) {
    loop.lesson = true;
    for (int i = 0; i < 1000; ++i) loop.step();
    // Even after 1000 steps the lesson has let in a single meteor; the rest of the test aims at
    // that one.
    ASSERT_EQ(std::ranges::count(loop.metiorPool, true, &MetiorScript::active), 1);
    while (std::fabs(std::remainder(loop.playerAngle + 90, 360.0f)) > 5) loop.step();
    hold(5);  // on the far side
    EXPECT_EQ(bullets(), 0);
    EXPECT_NEAR(loop.powerCircle, 1, 1e-4);
    // This time the beads lie in the meteor's way, so the wait below ends with a hit and not with
    // a broken shield.
    hold(69);
    for (int i = 0; i < 200 && loop.score == 0; ++i) loop.step();
    EXPECT_EQ(loop.score, 1);
    EXPECT_FALSE(loop.shield.destroyed);
}

TEST_F(DederRules, TheRunEndsOnceWhenTheShieldHasFallenApart) {
    while (!loop.shield.destroyed) loop.step();
    // The shield breaks first and the run ends some steps later, so both states are checked.
    EXPECT_FALSE(loop.gameOver);
    for (int i = 0; i < 500; ++i) loop.step();
    // Nothing has taken the events before, so the count covers the whole run.
    EXPECT_EQ(std::ranges::count(loop.takeEvents(), Event::over, &Event::kind), 1);
    loop.newGameInit();
    EXPECT_FALSE(loop.shield.destroyed);
}

TEST_F(DederRules, SteadyTapsSeldomWinTheFruit) {
    int won = 0;
    for (int run = 0; run < 60; ++run) {
        // A run that goes too well is cut off at 99 points, and the events are thrown away after
        // each tap.
        for (loop.newGameInit(); !loop.gameOver && loop.score < 99; loop.takeEvents()) {
            hold(4);
            // The pause grows by one step every three runs, from 6 up to 25, plus a little chance,
            // so the runs try many rhythms.
            for (int rest = 6 + run / 3 + chance.range(0, 3); rest > 0; --rest) loop.step();
        }
        won += loop.score >= findByDappid("dederIzoreva")->farm.target;
    }
    EXPECT_LE(won, 3);
}

using DederPlay = test::PlayTest;

TEST_F(DederPlay, AnAvatarCostsNothingAndOutlastsTheBalance) {
    BaseUser::UpdateGems(Avatar_2_RequiredDiamonds, true);
    open("DederIzorevaMain");
    answers();
    ASSERT_TRUE(player.tap("商店"));
    // The balance is exactly the moon's 200, while the sun at 800 is out of reach: tapping it
    // works but leaves the choice alone.
    ASSERT_TRUE(player.tap("月亮"));
    ASSERT_TRUE(player.tap("太阳"));
    EXPECT_EQ(user()["playerAvatars"].text(), "crescent-moon");
    EXPECT_EQ(BaseUser::GetLuckyGems(), Avatar_2_RequiredDiamonds);
    // With no gems left, the moon must still be worn after reopening.
    BaseUser::UpdateGems(0, true);
    open("DederIzorevaMain");
    EXPECT_EQ(the<GameManager>().playerAvatar.id, engine::Picture("crescent-moon").id);
    user().set("playerAvatars", "sun-with-face");  // as the account may tell a new phone late
    ASSERT_TRUE(player.tap("开始"));
    EXPECT_EQ(the<GameManager>().playerAvatar.id, engine::Picture("sun-with-face").id);
}

TEST_F(DederPlay, ANewPhoneKeepsTheAccountsAvatarThoughItHearsOfItInARun) {
    control("account", *engine::Json::parse(R"({"records": {"dederIzoreva": {"playerAvatars": "sun-with-face"}}})"));
    GameRecord& record = GameRecord::of(*findByDappid("dederIzoreva"));
    record.Register([](const GameUser*) {});
    record.startRun();
    // The answers come in only after startRun(), so the account's avatar has to survive a run
    // already under way.
    answers();
    EXPECT_EQ(record.user()["playerAvatars"].text(), "sun-with-face");
}

}  // namespace Tovani::Game::DederIzoreva
