/*
 * Tests the play on two levels. KingRules steps a GameManager by hand at 60 frames a second from a
 * fixed seed, with no screen, while KingPlayTest taps through the pages as a user would and checks
 * scores, hearts and messages. As the king's turns depend on chance, the helpers wait for a state
 * rather than for a set time, and most of them rest on until(). The clock's scoring is checked on
 * its own as plain numbers.
 */
#include <gtest/gtest.h>

#include "app/play/playthrough.h"
#include "engine/data/settings.h"
#include "games/explore/king/clock_controller.h"
#include "games/explore/king/field.h"
#include "platform/gameframework/fruit/king_user.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Explore::King {
namespace {

struct KingRules : testing::Test {
    // Has to stand before play, which keeps a reference to it: members are built in this order and
    // destroyed in reverse.
    engine::Random chance{3};
    GameManager play{chance, court, 0, {"太师"}};

    // Steps the play until the condition holds and gives the seconds it took, 0 if it held at
    // once. After 60 seconds of play it records a failure instead of hanging, but the test goes
    // on. The condition is asked once more after the loop, so one that counts its calls must stay
    // true.
    template <class Holds>
    float until(Holds holds) {
        float time = 0;
        for (; !holds() && time < 60; time += 1 / 60.0f) play.advance(1 / 60.0f);
        EXPECT_TRUE(holds());
        return time;
    }
    void untilReady() {
        until([&] {
            // The pretender may be absent between two turns, so the pointer is tested first. A
            // caught one can still carry the ready flag, hence the test of isCatch.
            return play.player && play.player->isStartReadyMurder && !play.player->isCatch && play.isKingwalk();
        });
    }
    void untilTurn() {
        until([&] { return play.king->anim.in("kingturnback"); });
    }
    void sneakIntoTheCough() {
        int frames = 0;
        // Lets 360 frames pass, which is 6 seconds; with this seed the king then breaks off his
        // walk about 1 second after the touch.
        until([&] { return ++frames > 360; });
        play.onTouchStart();
        EXPECT_NEAR(until([&] { return !play.isKingwalk(); }), 1, 0.05);
    }
    /// Sneaks while the king walks, and lets go at each of his coughs.
    void sneakUntil(const std::function<bool()>& holds) {
        while (!holds() && play.state != GameState::GameOver) {
            untilReady();
            play.onTouchStart();
            // A stabbed king leaves his walk as well, so isDied is excluded: there the finger must
            // stay down until the crown is taken.
            until([&] { return holds() || (!play.isKingwalk() && !play.king->isDied); });
            // Waiting for the turn keeps the next round from sneaking again while the king is
            // still about to look.
            if (!holds()) play.onTouchUp(), untilTurn();
        }
    }
    void takeTheCrown() {
        // The loop also ends at a lost game, so it is the checks in the calling test that show
        // whether the crown was won.
        sneakUntil([&] { return play.king->IsMy; });
        play.onTouchUp();
        untilReady();
    }
};

TEST_F(KingRules, WhoHoldsFromTheFirstMomentIsCaught) {
    untilReady();
    play.onTouchStart();
    untilTurn();
    EXPECT_EQ(play.state, GameState::GameOver);
    until([&] { return play.queDeads.size() == 1; });
    // The play runs on after the game is over. Another pretender and another turn must not report
    // the user as caught a second time.
    untilReady();
    untilTurn();
    EXPECT_EQ(std::ranges::count(play.takeEvents(), Event::userCaught), 1);
}

TEST_F(KingRules, WhoLetsGoInTimeWhistlesForFourLooks) {
    sneakIntoTheCough();
    play.onTouchUp();
    untilTurn();
    EXPECT_TRUE(play.player->anim.in("whistle"));
    EXPECT_NEAR(until([&] { return play.isKingwalk(); }), 3.2, 0.1);
    EXPECT_EQ(play.state, GameState::Playing);
}

TEST_F(KingRules, ABlowThatWasBrokenOffLeavesTheNextSneakWhole) {
    sneakUntil([&] { return play.player->isMurder; });
    play.onTouchUp();
    // Turns the king at once instead of waiting for chance. The whistle has to clear isMurder, or
    // playReadymurder() would refuse the touch below.
    play.king->playKingturnback();
    untilReady();
    play.onTouchStart();
    EXPECT_TRUE(play.player->anim.sneaking());
}

TEST_F(KingRules, AKingCatchesOnlyWhoHasCreptFarEnough) {
    takeTheCrown();
    EXPECT_EQ(play.score, 1);
    // Hair 12 belongs to the user's own look, so finding it shows that this look was stored with
    // the crown.
    EXPECT_EQ(PlayerData::Player()->hair, 12);
    // At 130 points stepsToCatch() gives 130 / 64 = 2, so a touch at the first step misses and one
    // at the second catches, which makes 131.
    play.score = 130;
    for (const int steps : {1, 2}) {
        until([&] { return play.player->anim.sneaking() && play.player->isReadymurderComplete == steps; });
        play.onTouchStart();
        play.onTouchUp();
        EXPECT_EQ(play.player->isCatch, steps == 2);
    }
    EXPECT_EQ(play.score, 131);
    // With nobody touching any more, a later pretender gets through and the user loses the crown.
    until([&] { return play.state == GameState::GameOver; });
    EXPECT_FALSE(play.king->IsMy);
}

TEST_F(KingRules, TheDungeonHoldsTen) {
    takeTheCrown();
    // The crown gave the first point, so reaching 13 takes twelve catches, two more than the
    // dungeon keeps. A failed until() does not end the test, so HasFailure() has to stop the loop.
    while (play.score < 13 && !HasFailure()) {
        untilReady();
        play.playReadymurder();
        // Below 128 points one step is enough for a catch.
        until([&] { return play.player->anim.sneaking() && play.player->isReadymurderComplete > 0; });
        play.onTouchStart();
        play.onTouchUp();
    }
    EXPECT_EQ(play.queDeads.size(), 10u);
}

TEST(KingClock, GemsCountLessAndLess) {
    EXPECT_EQ(judgedScore(0, -0.1f), 20);
    EXPECT_EQ(judgedScore(0, 0.1f), 27);
    // From 220 to 1000 gems, more than four times as many, the score only about doubles.
    EXPECT_EQ(judgedScore(220, 0), 128);
    EXPECT_EQ(judgedScore(1000, 0), 258);
}

struct KingPlayTest : test::PlayTest {
    // A failed ASSERT leaves only this helper, not the test that called it.
    void enter() {
        open("KingHome");
        ASSERT_TRUE(player.waitFor([] { return KingUser::Data() != nullptr; }));
        player.wait(1);
    }
};

TEST_F(KingPlayTest, TheClocksScoreTakesTheFarmsThroneAndAKingCannotPlay) {
    enter();
    EXPECT_FALSE(player.sees("时钟判定"));  // not for one who has never scored
    user().best_score = 1;
    // The page is opened again so that it takes the new best score into account.
    enter();
    ASSERT_TRUE(player.tap("时钟判定"));
    ASSERT_TRUE(player.tap("开始"));
    player.wait(1);
    // Set while the clock is running, so the report must carry the hearts held at the end of the
    // run.
    user().set("heart", 3);
    ASSERT_TRUE(player.waitFor(KingUser::IsPlayer, 30));
    const auto report = sent("UsurperGameOver")["body"];
    EXPECT_EQ(report["score"].toInt(), int(KingUser::Data()->score));
    EXPECT_EQ(report["heart"].toInt(), 3);
    enter();
    EXPECT_EQ(refusal(), "您已经是国王了！");
    // Being refused costs no heart.
    EXPECT_EQ(user().number("heart"), 3);
}

TEST_F(KingPlayTest, WhoLeavesTheClockKeepsTheScoreThatTheResultShows) {
    enter();
    user().best_score = 1;
    enter();
    ASSERT_TRUE(player.tap("时钟判定"));
    ASSERT_TRUE(player.tap("开始"));
    // More than 3 beats the best score of 1 set above, so the equality at the end holds only if
    // the best score was raised too.
    ASSERT_TRUE(player.waitFor([&] { return user().score > 3; }, 30));
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    player.wait(3);
    EXPECT_EQ(user().score, user().best_score);
}

TEST_F(KingPlayTest, AKingMayPlayForTheLastFruit) {
    control("account", server::Json().set("king", 5).set("fruits", 90));
    app::enterFromTree(*findByDappid("Usurper"));
    ASSERT_TRUE(player.waitFor(KingUser::IsPlayer));
    ASSERT_TRUE(player.tap("接旨")) << player.texts();
    player.wait(0.5);
    ASSERT_TRUE(player.tap("开始"));
    EXPECT_TRUE(player.waitFor([&] { return scene() == "KingMain" && the<Shell>().playing(); })) << toasts.back();
    user().score = 1;
    the<Shell>().endRun({.delay = 0});
    EXPECT_TRUE(player.waitFor([&] { return player.sees("去果树"); })) << player.texts();
    answers();
    player.wait(1);
    EXPECT_EQ(std::ranges::count(toasts, "你登上了农场的王位！"), 0) << "he reigned before";
    EXPECT_EQ(refusal(), "您已经是国王了！");
}

TEST_F(KingPlayTest, WhoLeavesWithMorePointsThanTheKingReignsAndHasToBeatHimselfTheNextTime) {
    enter();
    EXPECT_TRUE(player.sees("超过 0 分")) << player.texts();
    ASSERT_TRUE(player.tap("开始"));
    player.wait(1);
    GameManager& play = *the<Field>().play;
    play.score = 2;
    // The score is set from outside, so the event is what announces it to the rest of the game.
    play.tell(Event::scored);
    player.wait(0.1);
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    answers();
    enter();
    ASSERT_TRUE(player.waitFor(KingUser::IsPlayer));
    ASSERT_TRUE(player.tap("收下"));

    setClocks("2026-06-17T10:00:00");
    enter();
    // The mark to beat is now his own 2 points, where it was 0 on the first visit.
    EXPECT_TRUE(player.waitFor([&] { return player.sees("超过 2 分"); })) << player.texts();
}

TEST_F(KingPlayTest, FivePlaysADayAndAReplayIsAtCourt) {
    enter();
    ASSERT_TRUE(player.tap("职场"));
    ASSERT_TRUE(player.tap("开始"));
    for (int played = 1; played <= 5; ++played) {
        player.wait(0.5);
        ASSERT_EQ(GetDayPlay(), played);
        // Only the first play is in the office that was chosen; each replay is back at court. The
        // replay after the fifth play leads home instead.
        EXPECT_EQ(the<Field>().play->GetKingName(), played == 1 ? "老板" : "国王");
        the<Shell>().replay();
    }
    player.wait(0.5);
    EXPECT_EQ(scene(), "KingHome");
    // The count belongs to the stored day. Any other day than today, here the next number, gives
    // all five plays back.
    engine::settings().setInt("UsurperDay", engine::DateTime::now().dayOfYear() + 1);
    EXPECT_EQ(playsLeft(), 5);
}

TEST_F(KingPlayTest, OneOfTwoFingersSneaksOnAndAPauseCostsNoCrown) {
    enter();
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.2);
    const GameManager& play = *the<Field>().play;
    ASSERT_TRUE(player.waitFor([&] { return play.tip; }));
    const auto crowned = [&] { return play.king->IsMy; };
    player.touch(player.middle());
    // A second finger goes down and up while the first stays, which must not end the sneak.
    player.tapAt({300, 900});
    EXPECT_TRUE(play.player->anim.sneaking());
    while (!crowned() && play.state != GameState::GameOver) {
        player.waitFor([&] { return crowned() || !play.isKingwalk(); }, 10);
        player.lift();
        player.waitFor([&] { return crowned() || play.isKingwalk(); }, 10);
        if (!crowned()) player.touch(player.middle());
    }
    ASSERT_TRUE(crowned());
    ASSERT_TRUE(player.waitFor([&] { return play.player && play.player->isReadymurderComplete > 0; }, 30));
    player.key("escape");
    // If the 8 seconds of pause counted, the pretender already on his way could reach the king.
    // Instead the tap after it still catches him: one point for the crown and one for the catch
    // make 2.
    player.wait(8);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.4);
    player.tapAt(player.middle());
    player.wait(0.1);
    EXPECT_EQ(user().score, 2);
}

TEST_F(KingPlayTest, KeysGiveHeartsOnlyToADeveloper) {
    enter();
    ASSERT_TRUE(player.tap("开始"));
    const auto heartsAfter = [&](const char* key) {
        player.wait(0.5), player.key(key), player.wait(1.1);
        return user().number("heart");
    };
    // Asked before the variable is set, so the key must do nothing yet.
    EXPECT_EQ(heartsAfter("h"), 0);
    setenv("ORCHARD_DEBUG", "1", 1);
    EXPECT_EQ(heartsAfter("t"), 1);
    EXPECT_EQ(heartsAfter("h"), 5);
    // The environment belongs to the whole process, so it is cleared for the tests that follow.
    unsetenv("ORCHARD_DEBUG");
}

TEST_F(KingPlayTest, AHeartThatWasDueComesOnce) {
    engine::settings().setText("FactoryTime", "2020-01-01 10:00:00");
    // However long overdue, the first tick settles everything: the second finds nothing due, so
    // missed hearts do not pile up.
    EXPECT_TRUE(FactoryManager().tick());
    EXPECT_FALSE(FactoryManager().tick());
}

}  // namespace
}  // namespace Tovani::Game::Explore::King
