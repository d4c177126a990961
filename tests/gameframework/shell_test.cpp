/*
 * Plays games through their shell and checks what the player sees, what is paid and what the
 * server is sent when runs start, pause, end, revive or are left. A test usually opens a scene,
 * waits for plays(), sets a score on the shell's user, ends the run and reads screen, requests or
 * record. answers() must precede checks that rest on the server, and newRequests() empties the
 * list before the step under test. Account, settings and records outlive a change of scene, so
 * scores rise between passes where a new best is needed.
 */
#include "platform/gameframework/shell.h"
#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "platform/account/base_user.h"
#include "platform/account/books.h"
#include "platform/account/challenge.h"
#include "platform/farm/tree_controller.h"
#include "platform/front/scene_loading.h"
#include "platform/gameframework/fruit/farm_tree_user.h"
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/revive.h"
#include "platform/gameframework/reward/earnings.h"
#include "platform/gameframework/reward/game_wallet.h"
#include "tests/games/play_test.h"
#include "tests/new_phone.h"

namespace Tovani::Game::test {

using namespace engine;

class ShellTest : public Tovani::test::PlayTest {
protected:
    // Stored straight into the settings, where the shell finds it. pass is a score to be exceeded:
    // with 30, a score of 30 still lacks 1 and 31 wins.
    void offerChallenge(int pass) {
        ChallengeUser challenge;
        challenge.sence = "2048Home";
        challenge.name = "数字合并经典版";
        challenge.asc = challenge.validity = true;
        challenge.pass = challenge.target = pass;
        // The offer runs out by this time, so it has to be fresh.
        challenge.update_time = DateTime::now();
        settings().setText("ChallengeUserUser", toJson(challenge));
    }
    /// The game is the farm tree's current fruit, launched from there.
    void launchFromTree(int target) {
        FarmTreeUser tree;
        tree.latest = true;
        tree.index = findByDappid("2048Classic")->farm.order;
        // Server and phone must name the same current fruit. The target goes only into the phone's
        // tree, so a test can give it a value of its own.
        control("account", server::Json().set("fruits", tree.index));
        tree.lists["2048classic"] = {.dappid = "2048classic", .locked = true, .target = target};
        settings().setText("FarmFruitData", toJson(tree));
        TreeController::CurrentDappid = "2048Classic";
    }
    // Ends without delay, so that the result doesn't have to be waited for.
    void endRunWith(int score) {
        the<Shell>().user().score = score;
        the<Shell>().endRun({.delay = 0});
    }
    bool plays() {
        return player.waitFor([&] { return the<Shell>().playing(); });
    }
    /// A new best in another game, as its own shell would tell of it.
    void earnElsewhere(const char* dappid, int score) {
        GameRecord& other = GameRecord::of(*findByDappid(dappid));
        other.startRun();
        other.user().score = score;
        other.GameOverUpdate();
        earnings::collect(other, Chest::opens);
        answers();
    }
};

TEST_F(ShellTest, AChallengeIsOfferedPlayedAndJudgedInItsGame) {
    offerChallenge(30);
    open("2048Home");
    EXPECT_TRUE(player.waitFor([&] { return player.sees("0元挑战 高于 30"); })) << player.texts();
    open("2048Main");
    player.wait(0.5);
    // A challenge has to be accepted first; opening the play scene alone starts no run.
    EXPECT_FALSE(the<Shell>().playing());
    ASSERT_TRUE(player.tap("开始挑战")) << player.texts();
    ASSERT_TRUE(plays());
    player.wait(0.5);
    the<Shell>().user().score = 30;
    player.key("escape");
    EXPECT_TRUE(player.waitFor([&] { return player.sees("0元挑战 高于 30 还差 1"); })) << player.texts();
    // Help opens over the pause panel, and closing it has to lead back there, where the run can go
    // on.
    ASSERT_TRUE(player.tap("帮助"));
    ASSERT_TRUE(player.tap("知道了"));
    ASSERT_TRUE(player.tap("继续"));
    ASSERT_TRUE(plays());
    newRequests();

    endRunWith(31);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("挑战成功"); })) << player.texts();
    EXPECT_EQ(sent("g2048ClassicGameOver")["body"]["type"].toInt(), 1);
    // Once judged, the challenge is gone and can't be won a second time.
    EXPECT_FALSE(ChallengeUser::Data());
}

TEST_F(ShellTest, AChallengeThatHasRunOutOnTheStartPanelIsPromisedNoMore) {
    offerChallenge(30);
    open("2048Home");
    ASSERT_TRUE(player.waitFor([&] { return player.sees("0元挑战 高于 30"); })) << player.texts();
    // Time passes while the panel is open, and its text has to follow without the scene being
    // opened again.
    wait(0.1);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("0元挑战已过期"); })) << player.texts();
}

TEST_F(ShellTest, ALostChallengeLeadsBackToTheShop) {
    offerChallenge(30);
    open("2048Main");
    ASSERT_TRUE(player.tap("开始挑战")) << player.texts();
    ASSERT_TRUE(plays());
    endRunWith(8);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("回商城"); }));
    player.wait(1);
    ASSERT_TRUE(player.tap("回商城")) << player.texts();
    EXPECT_TRUE(player.tap("逛一逛")) << player.texts();
}

TEST_F(ShellTest, AResultThatNobodyHasHeardIsToldWhenTheHubStarts) {
    offerChallenge(30);
    open("2048Main");
    ASSERT_TRUE(player.tap("开始挑战")) << player.texts();
    ASSERT_TRUE(plays());
    answers();
    the<Shell>().user().score = 31;
    // The long delay leaves time to open the hub before the result is shown. The hub then has to
    // send the result, and just once.
    the<Shell>().endRun({.delay = 5});
    newRequests();
    open("Shop");  // before the result was shown
    player.wait(2);
    EXPECT_EQ(std::ranges::count_if(newRequests(),
                                    [](auto& entry) { return entry["path"].text().ends_with("/ChallengeGameOver"); }),
              1);
}

TEST_F(ShellTest, ARewardThatComesLateWaitsForTheEndOfTheNextRun) {
    open("2048Main");
    ASSERT_TRUE(plays());
    answers();
    engine::http().holdAnswers = true;
    endRunWith(8);
    the<Shell>().replay();
    // A few frames with the answer held let the next run begin before the reward arrives.
    for (int frame = 0; frame < 5; ++frame) stage().runFrame();
    engine::http().holdAnswers = false;
    ASSERT_TRUE(the<Shell>().playing());
    answers();
    player.wait(2);
    EXPECT_FALSE(player.sees("活力值")) << player.texts();

    endRunWith(9);
    answers();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("0.10"); })) << "of both runs: " << player.texts();
}

TEST_F(ShellTest, AChestNeitherOpensBehindAVeilNorWhereARunIsToBeginNorLetsOneBeginBehindIt) {
    open("Shop");
    answers();
    // The gain comes while the change of scene is under way and the Shop still stands. The chest
    // must still be seen, and once it is taken the player is in 2048Home.
    AsyncLoadGame::Show("2048Home");
    player.frame();
    earnElsewhere("Snake", 5);
    EXPECT_EQ(scene(), "Shop");
    ASSERT_TRUE(player.tap("收下"));
    EXPECT_EQ(scene(), "2048Home");

    // The play scene is loaded before the gain comes, but its run has had no frame yet. The run
    // has to begin undisturbed, and the chest waits for the next visit home.
    the<Shell>().after(0, [] { scenes::load("2048Main"); });
    stage().runFrame();
    earnElsewhere("Snake", 10);  // before the run's first frame
    player.wait(2);
    EXPECT_TRUE(the<Shell>().playing());
    EXPECT_FALSE(player.sees("收下"));

    open("2048Home");
    ASSERT_TRUE(player.tap("收下"));
    player.wait(1);
    // The finger goes down before the chest comes and is lifted after it. That release must not
    // start a run behind the chest.
    player.touch({540, 1260});
    player.frame();
    earnElsewhere("Snake", 20);
    player.lift();
    player.wait(2);
    EXPECT_EQ(scene(), "2048Home");
    EXPECT_TRUE(player.tap("收下"));
    EXPECT_TRUE(player.tap("开始"));
}

TEST_F(ShellTest, AChestThatComesWhileAReviveIsPaidForWaitsForTheRunsEnd) {
    open("2048Main");
    ASSERT_TRUE(plays());
    endRunWith(0);
    // Stands for a payment under way. The run may yet go on, so its result is no place for a chest
    // until the payment is settled.
    the<Shell>().awaitRevive(true);
    earnElsewhere("Snake", 10);
    player.frame();
    the<Shell>().awaitRevive(false);
    the<Shell>().resumeRun();
    player.wait(2);
    EXPECT_FALSE(player.sees("活力值")) << player.texts();
    // A run with 0 earns nothing itself, so the chest seen here is the one that waited.
    endRunWith(0);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("活力值"); }));
}

TEST_F(ShellTest, AChestOnTheResultStaysShutWhileAReviveIsPaidFor) {
    for (const bool paid : {true, false}) {
        open("2048Main");
        ASSERT_TRUE(plays());
        // The second pass needs more than the 10 of the first to earn a chest again.
        endRunWith(paid ? 10 : 20);
        answers();
        ASSERT_TRUE(player.waitFor([] { return stage().find("Chest"); }));
        the<Shell>().awaitRevive(true);
        player.wait(2);
        EXPECT_FALSE(player.sees("活力值")) << player.texts();
        the<Shell>().awaitRevive(false);
        // If paid, the run goes on and ends once more before the chest opens; if refused, the
        // chest opens on the result that is already there.
        if (paid) the<Shell>().resumeRun(), endRunWith(10);
        EXPECT_TRUE(player.waitFor([&] { return player.sees("2.50"); })) << player.texts();
    }
}

TEST_F(ShellTest, NoWayLeadsOutOfAResultWhileItsReviveIsPaidFor) {
    const std::function<void()> ways[] = {
        [this] { ASSERT_TRUE(player.tap("再来一次")) << player.texts(); },
        [this] { player.tapAt({165, 1770}); },  // home
        [this] { player.key("escape"); },
        [this] { the<Shell>().leave("FarmTree"); },
        [this] { ASSERT_TRUE(player.tap("复活")) << player.texts(); },  // once more
    };
    // Each way is tried with a payment that succeeds and one that fails. While the answer is held,
    // it must lead nowhere and give the beingLookedUp toast instead.
    for (const auto& leave : ways) {
        for (const bool paid : {true, false}) {
            SCOPED_TRACE(concat("way ", &leave - ways, paid ? ", paid" : ", refused"));
            open("2048Main");
            ASSERT_TRUE(plays());
            bool revived = false;
            const Revive revive{.trade = Gems("2048Classic", 5, GemExchangeType::revive),
                                .revived = [&] { revived = true; }};
            the<Shell>().endRun({.buttons = {reviveButton(the<Shell>(), revive)}, .delay = 0});
            answers();
            if (!paid) fault("error", "Gems");
            http().holdAnswers = true;
            ASSERT_TRUE(player.tap("复活")) << player.texts();
            player.wait(21);  // the veil has gone
            // Empties the list so that back() is the toast of this way and not an earlier one.
            toasts.clear();
            leave();
            player.wait(0.5);
            EXPECT_EQ(toasts.back(), beingLookedUp);
            http().holdAnswers = false;
            answers();
            EXPECT_EQ(revived, paid);
            EXPECT_EQ(plays(), paid);
            if (paid) continue;
            // After a refusal the same way has to work again, or the player would be stuck on the
            // result.
            leave();
            EXPECT_TRUE(player.waitFor([&] { return !player.sees("复活"); })) << player.texts();
        }
    }
}

TEST_F(ShellTest, NoReviveIsPaidForBehindFindsThatStillWaitForTheirAnswer) {
    open("2048Main");
    ASSERT_TRUE(plays());
    http().holdAnswers = true;
    // An unanswered trade from the run. As long as it is open, the player's gems aren't settled,
    // and a revive has to wait.
    Gems::Trade(Gems("2048Classic", 1, GemExchangeType::take), [](const Gems*) {});
    const Revive revive{.trade = Gems("2048Classic", 5, GemExchangeType::revive), .revived = [] {}};
    the<Shell>().endRun({.buttons = {reviveButton(the<Shell>(), revive)}, .delay = 0});
    player.wait(1);
    // The first tap finds the trade still open and gets the toast. Its answer is then let through,
    // so the second tap pays and the run goes on.
    for (const bool answered : {false, true}) {
        ASSERT_TRUE(player.tap("复活")) << player.texts();
        EXPECT_EQ(toasts.back() == beingLookedUp, !answered);
        http().holdAnswers = false;
        answers();
        EXPECT_EQ(plays(), answered);
    }
}

TEST_F(ShellTest, NobodyPaysForARunBehindAChestThatOpensUnderHisFinger) {
    open("2048Main");
    ASSERT_TRUE(plays());
    const Revive revive{.trade = Gems("2048Classic", 5, GemExchangeType::revive), .revived = [] {}};
    the<Shell>().endRun({.buttons = {reviveButton(the<Shell>(), revive)}, .delay = 0});
    answers();
    ASSERT_TRUE(player.waitFor([&] { return player.sees("复活"); }));
    const Decimal gems = BaseUser::GetLuckyGems();
    const Vec2 button = findText(visibleTexts(), "复活")->box.centre();
    // The text's box and the touch count y from opposite edges of the screen, hence the flip.
    player.touch({button.x, stage().screen().y - button.y});
    player.frame();
    // The chest opens between touch and lift. The lift must then not press the button, which would
    // spend gems on a run hidden by the chest.
    earnElsewhere("Snake", 10);
    player.lift();
    player.wait(2);
    EXPECT_TRUE(player.sees("收下")) << player.texts();
    EXPECT_FALSE(the<Shell>().playing());
    EXPECT_EQ(BaseUser::GetLuckyGems(), gems);
}

TEST_F(ShellTest, AChestThatIsLeftBeforeItsLidOpensComesAgainWithAllThatWasEarnedAndPaysOnce) {
    const std::function<void()> ways[] = {
        [this] { ASSERT_TRUE(player.tap("再来一次")) << player.texts(); },
        [this] { player.key("escape"), player.frame(); }, [this] { open("Shop"); },
        [this] { AccountOwned::forgetAll(), open("Guide"); },  // the app is killed
    };
    int score = 0;
    for (const auto& leave : ways) {
        SCOPED_TRACE(score);
        open("2048Main");
        ASSERT_TRUE(plays());
        endRunWith(score += 10);
        answers();
        ASSERT_TRUE(player.waitFor([] { return stage().find("Chest"); }));
        // Long enough for the chest to stand there, too short for its lid to open, so nothing may
        // be credited yet.
        player.wait(0.7);
        leave();
        EXPECT_EQ(BaseUser::GetDayWater(), 0);
    }
    // The four runs left 2.5 each, 10 in all, and Snake adds 2.5, so one chest shows 12.50. The
    // second visit follows forgetAll(): no chest may come again, and the day's water stays 12.5.
    for (const bool again : {false, true}) {
        open("Shop");
        player.wait(0.5);
        if (!again) earnElsewhere("Snake", 10);
        player.wait(2);
        EXPECT_EQ(player.sees("12.50"), !again) << player.texts();
        EXPECT_EQ(BaseUser::GetDayWater(), 12.5_dec);
        AccountOwned::forgetAll();
    }
}

TEST_F(ShellTest, ANewBestThatEarnsNothingTellsWhyInItsChestsPlace) {
    BaseUser::User()->hp = 0;
    // Phone and server must agree that there is no vitality, since the account's value also
    // reaches the phone.
    control("account", server::Json().set("hp", 0));
    open("2048Main");
    ASSERT_TRUE(plays());
    endRunWith(10);
    answers();
    player.wait(2);
    EXPECT_TRUE(player.sees("建议去提升")) << player.texts();
    EXPECT_FALSE(stage().find("Chest"));
}

TEST_F(ShellTest, AChestLeadsToAWalletOnlyWhereThatHoldsItAll) {
    for (const bool ofSeveral : {false, true}) {
        open("2048Main");
        ASSERT_TRUE(plays());
        earnElsewhere("Snake", ofSeveral ? 20 : 10);
        // With gains from two games no single wallet holds the whole sum, so the chest names the
        // wallets in general and offers no way to one.
        if (ofSeveral) earnElsewhere("blockPuzzle", 10);
        open("Shop");
        player.wait(2);
        EXPECT_TRUE(player.sees("收下")) << player.texts();
        EXPECT_EQ(player.sees("去提取"), !ofSeveral);
        EXPECT_EQ(player.sees("已存入各个游戏的钱包"), ofSeveral);
    }
}

TEST_F(ShellTest, ARevivedRunStaysOnePlayAndOneReport) {
    open("2048Home");
    answers();
    open("2048Main");
    ASSERT_TRUE(plays());
    answers();
    wait(1);
    newRequests();
    // One run with an end at 40, a revival and an end at 60; a further end at 60 follows. Together
    // they make one play and one report.
    for (int score : {40, 60}) {
        endRunWith(score);
        answers();
        player.wait(1.5);  // the chest has been seen
        if (score == 40) the<Shell>().resumeRun();
    }
    the<Shell>().resumeRun();
    endRunWith(60);
    player.wait(1);
    EXPECT_TRUE(player.sees("新纪录")) << "it is still the best run: " << player.texts();
    EXPECT_EQ(user().play, 1);
    EXPECT_EQ(newRequests().size(), 1u);
    const GameSpec& game = the<Shell>().spec;
    // Reads the saved record as a restarted app would. The run has had its one report, so the 60
    // reaches the server with the registration, which therefore has to be due.
    GameRecord afterKill(game);
    EXPECT_EQ(afterKill.user().best_score, 60);
    EXPECT_TRUE(afterKill.isDue(game.registration.checkHours));
    open("2048Home");
    answers();
    EXPECT_EQ(sent("g2048Classic")["body"]["best_score"].toInt(), 60);
}

TEST_F(ShellTest, WhatARunHasReachedIsKeptWhicheverWayItIsLeft) {
    const int target = findByDappid("2048Classic")->farm.target;
    // Two ways out through the pause panel, one past the shell by changing the scene, and one
    // where the phone closes the app. The best, the fruit and the chest have to come through each.
    for (const std::string way : {"离开", "重来", "Map", "the phone ends the app"}) {
        SCOPED_TRACE(way);
        newPhone();
        launchFromTree(target);
        open("2048Main");
        ASSERT_TRUE(player.tap("接旨")) << player.texts();
        ASSERT_TRUE(plays());
        answers();
        newRequests();
        user().score = target;
        if (way == "Map") {
            open(way);
        } else if (way == "the phone ends the app") {
            // After this call the app may never run again, so the best must already be in the
            // settings; the new record reads it from there.
            the<Shell>().onAppPause(true);
            EXPECT_EQ(GameRecord(the<Shell>().spec).user().best_score, target);
            stage().clear();
            open("Shop");
        } else {
            player.key("escape");
            player.wait(0.5);
            ASSERT_TRUE(player.tap(way)) << player.texts();
            EXPECT_TRUE(player.waitFor([&] { return player.sees("新纪录") && player.sees("去果树"); }))
                << player.texts();
        }
        player.wait(1);
        answers();
        EXPECT_EQ(GameRecord::of(*findByDappid("2048Classic")).user().best_score, target);
        EXPECT_FALSE(FarmTreeUser::GetFruitData("2048Classic")->locked);
        EXPECT_TRUE(player.waitFor([&] { return player.sees("2.50"); })) << "its chest: " << player.texts();
    }
}

TEST_F(ShellTest, ARunThatGoesOnAfterPausesIsReportedByItsEndAlone) {
    open("2048Home");
    answers();
    open("2048Main");
    ASSERT_TRUE(plays());
    answers();
    // The best before the run. The pauses below save 10 to 40, yet the report still has to name 5
    // as the former best.
    user().best_score = 5;
    newRequests();
    for (int score = 10; score < 50; score += 10) {
        user().score = score;
        the<Shell>().onAppPause(true);
        answers();
        the<Shell>().onAppPause(false);
        ASSERT_TRUE(player.tap("继续"));
    }
    // A pause saves on the phone but sends nothing, since the run may go on.
    EXPECT_TRUE(newRequests().empty());
    // The score equals the best saved at the last pause. Compared with that it would be no new
    // best; compared with the 5 before the run it is one.
    endRunWith(40);  // as it stood at the last pause
    answers();
    const server::Json::List requests = newRequests();
    ASSERT_EQ(requests.size(), 1u);
    const server::Json& report = requests[0]["body"];
    EXPECT_EQ(report["best_score"].toInt(), 40);
    EXPECT_EQ(report["pre_best_score"].toInt(), 5);
    EXPECT_EQ(report["action"].toInt(), 1);
}

TEST_F(ShellTest, AWonProductIsKeptWhicheverWayItsRunIsLeft) {
    for (const std::string way : {"离开", "重来", "Map", "the phone ends the app"}) {
        SCOPED_TRACE(way);
        // Offered anew in each pass, because a judged challenge is removed.
        offerChallenge(30);
        open("2048Main");
        ASSERT_TRUE(player.tap("开始挑战")) << player.texts();
        ASSERT_TRUE(plays());
        answers();
        newRequests();
        user().score = 31;
        if (way == "Map") {
            open(way);
        } else if (way == "the phone ends the app") {
            the<Shell>().onAppPause(true);
        } else {
            player.key("escape");
            player.wait(0.5);
            ASSERT_TRUE(player.tap(way)) << player.texts();
        }
        // A change of scene past the shell leaves no result to show; there the request alone
        // proves that the win was kept.
        EXPECT_TRUE(way == "Map" || player.waitFor([&] { return player.sees("挑战成功"); })) << player.texts();
        player.wait(1);
        answers();
        const server::Json::List requests = newRequests();
        const auto told = std::ranges::find_if(
            requests, [](auto& entry) { return entry["path"].text().ends_with("/ChallengeGameOver"); });
        ASSERT_NE(told, requests.end());
        EXPECT_EQ((*told)["body"]["score"].toInt(), 31);
    }
}

TEST_F(ShellTest, WhoTriesAgainForAProductKeepsTheBestOfTheRunThatHeLeaves) {
    open("2048Main");
    ASSERT_TRUE(plays());
    endRunWith(8);
    answers();
    newRequests();
    offerChallenge(30);
    open("2048Main");
    ASSERT_TRUE(player.tap("开始挑战")) << player.texts();
    ASSERT_TRUE(plays());
    // Less than the 30 of the challenge but more than the best of 8. Trying again must report the
    // 20 as an ordinary best and leave the challenge open.
    user().score = 20;
    player.key("escape");
    player.wait(0.5);
    ASSERT_TRUE(player.tap("重来")) << player.texts();
    ASSERT_TRUE(plays());
    EXPECT_EQ(user().best_score, 20);
    EXPECT_EQ(sent("g2048ClassicGameOver")["body"]["best_score"].toInt(), 20);
    EXPECT_TRUE(ChallengeUser::Playing(the<Shell>().spec));
}

TEST_F(ShellTest, AHeldEndThatACallBookedIsNotBookedAgain) {
    open("2048Home");
    answers();
    open("2048Main");
    ASSERT_TRUE(plays());
    answers();
    wait(1);
    newRequests();
    // The run now has two possible ends, the held one with 40 and the one with 50 below, with a
    // pause between them. Whichever books the run, the other may add neither a play nor a report.
    the<Shell>().holdEnd([this] { endRunWith(40); });
    the<Shell>().onAppPause(true);
    the<Shell>().onAppPause(false);
    endRunWith(50);
    answers();
    player.wait(2);
    EXPECT_TRUE(player.sees("再来一次"));
    EXPECT_EQ(user().play, 1);
    EXPECT_EQ(newRequests().size(), 1u);
}

TEST_F(ShellTest, ARunIsPaidOnceWhateverBecomesOfItsReport) {
    const Decimal gain = 2.5_dec;
    Decimal earned;
    int score = 0;
    for (const char* kind : {"no network", "error", "status", "garbage", "empty", "lost", "cut", "late"}) {
        SCOPED_TRACE(kind);
        open("2048Main");
        ASSERT_TRUE(plays());
        answers();
        http().offline = kind == std::string("no network");
        fault(kind, "g2048ClassicGameOver");
        // Each run ends twice, 10 points apart, around a revival. The first end's report meets the
        // fault, and the two ends together may earn one gain only.
        endRunWith(score += 10);
        answers();
        EXPECT_TRUE(player.waitFor([&] { return player.sees("稍后送到"); })) << player.texts();
        the<Shell>().resumeRun();
        endRunWith(score += 10);
        answers();

        // With the network back and some time gone, opening the hub has to fetch the missing gain.
        http().offline = false;
        wait(0.1);
        open("Shop");
        player.wait(2);
        answers();
        EXPECT_TRUE(player.waitFor([&] { return player.sees("2.50"); })) << player.texts();
        GameRecord::of(*findByDappid("2048Classic")).Register([&](const GameUser* now) {
            ASSERT_TRUE(now);
            EXPECT_EQ(now->best_score, score);
            // Counts on one more gain per fault: 2.5 after the first, 20 after the eighth. A gain
            // paid twice would upset this and each later round.
            EXPECT_EQ(now->gain_water, earned += gain);
        });
        answers();
    }
}

TEST_F(ShellTest, OfTwoReportsInDoubtEachIsPaidOnceAlsoOneInMidRun) {
    Decimal earned;
    int score = 0;
    const std::vector<const char*> kinds{"error", "status", "lost", "cut", "late"};
    for (const char* first : kinds) {
        for (const char* second : kinds) {
            SCOPED_TRACE(concat(first, ", then ", second));
            open("2048Main");
            ASSERT_TRUE(plays());
            answers();
            // Both faults are set on the endpoint before either report leaves. One report comes
            // from the middle of the run and one from its end, so two separate gains are in doubt
            // at once.
            for (const char* kind : {first, second}) fault(kind, "g2048ClassicGameOver");
            the<Shell>().user().score = score += 10;
            the<Shell>().tellProgress();
            answers();
            endRunWith(score += 10);
            answers();
            // Several visits to the hub with time between them, because after two faults one retry
            // may not settle both reports.
            for (double hours : {0.0, 0.1, 0.1, 0.1}) {
                wait(hours);
                open("Shop");
                player.wait(2);
                answers();
                control("catch-up");
            }
            GameRecord::of(*findByDappid("2048Classic")).Register([&](const GameUser* now) {
                ASSERT_TRUE(now);
                // Two gains for each of the 25 pairs, so the sum grows by 5 a round.
                EXPECT_EQ(now->gain_water, earned += 2 * 2.5_dec);
            });
            answers();
        }
    }
}

TEST_F(ShellTest, ARewardThatWaitsComesWithTheNextResultAndOnTheTree) {
    for (bool playsOn : {true, false}) {
        SCOPED_TRACE(playsOn);
        open("2048Main");
        ASSERT_TRUE(plays());
        answers();
        fault("error", "g2048ClassicGameOver");
        endRunWith(playsOn ? 10 : 20);
        answers();
        ASSERT_TRUE(player.waitFor([&] { return player.sees("稍后送到"); })) << player.texts();
        // The waiting reward is looked for in two places: on the result of the next run, which
        // earns nothing with its 0, and on the farm tree, where no run is played.
        open(playsOn ? "2048Main" : "FarmTree");
        if (playsOn) {
            ASSERT_TRUE(plays());
            endRunWith(0);
        }
        answers();
        EXPECT_TRUE(player.waitFor([&] { return player.sees("2.50"); })) << player.texts();
    }
}

TEST_F(ShellTest, ARewardThatAnExpiredSignInHeldBackComesWithTheNewOne) {
    open("2048Home");
    answers();
    open("2048Main");
    ASSERT_TRUE(plays());
    // Makes the server turn the report down for its sign-in. The gain has to stay kept until
    // signIn() brings a valid token, and then come without another run.
    BaseUser::User()->token = "stale";
    endRunWith(10);
    answers();
    open("Shop");
    player.wait(1);
    answers();
    signIn(account);
    EXPECT_TRUE(player.waitFor([&] { return answers(), player.sees("2.50"); })) << player.texts();
}

TEST_F(ShellTest, AChestDoesntWaitForAnotherGamesReport) {
    GameRecord& other = GameRecord::of(*findByDappid("Snake"));
    other.startRun();
    other.user().score = 10;
    other.GameOverUpdate();
    keepReport(other, Chest::none);
    open("2048Home");
    answers();
    open("2048Main");
    ASSERT_TRUE(plays());
    answers();
    // Snake's kept report takes 700 ms, while the report of the game being played is answered at
    // once.
    control("fault", server::Json().set("kind", "delay").set("endpoint", "SnakeGameOver").set("ms", 700));
    endRunWith(10);
    // Steps by hand with short waits, because answers() would also wait for the slow report and so
    // hide the difference.
    for (int frame = 0; frame < 200 && !player.sees("2.50"); ++frame) {
        http().waitIdle(0.002f);
        stage().runFrame();
    }
    EXPECT_TRUE(player.sees("2.50")) << player.texts();
    // Proves that the slow report was still out when the chest opened.
    EXPECT_GT(http().underWay(), 0u);
}

TEST_F(ShellTest, ARewardThatWaitsIsPaidOnceWhateverIsEarnedMeanwhileAndHoweverOftenTheHubOpens) {
    fault("status", "g2048ClassicGameOver");
    for (int score : {10, 20}) {
        open("2048Main");
        ASSERT_TRUE(plays());
        endRunWith(score);
        answers();
    }
    wait(0.1);
    // With the answers held, each visit finds the same reports still open and could send them
    // again. The total below has to stay at two gains, 5 in all.
    http().holdAnswers = true;
    for (int visits = 0; visits < 3; ++visits) {
        open("Shop");
        player.frame();
    }
    http().holdAnswers = false;
    player.wait(2);
    answers();
    GameRecord::of(*findByDappid("2048Classic")).Register([](const GameUser* now) {
        ASSERT_TRUE(now);
        EXPECT_EQ(now->gain_water, 2 * 2.5_dec);
    });
    answers();
}

TEST_F(ShellTest, TheFarmsTaskComesBeforeTheRunAndIsJudgedOnlyByARealBest) {
    const int accepted = findByDappid("2048Classic")->farm.target;  // by the server
    // A negative target is below any score, so a run with 0 would pass it. Without a real best the
    // server must not be asked.
    launchFromTree(-2 * accepted);
    open("2048Main");
    player.wait(0.5);
    EXPECT_FALSE(the<Shell>().playing());
    ASSERT_TRUE(player.tap("接旨")) << player.texts();
    ASSERT_TRUE(plays());
    endRunWith(0);
    answers();
    EXPECT_TRUE(sent("/FarmTree").isNull());

    ASSERT_TRUE(player.tap("再来一次"));
    ASSERT_TRUE(plays());
    endRunWith(accepted);
    // The scene goes before the answer comes, but the fruit's request still has to be sent.
    ASSERT_TRUE(scenes::load("MainHome"));  // the answer finds another scene
    player.frame();
    answers();
    EXPECT_FALSE(sent("/FarmTree").isNull());
}

TEST_F(ShellTest, AResultTellsWhatWasMissingAndIgnoresWhoIsStillTapping) {
    launchFromTree(60);
    open("2048Main");
    ASSERT_TRUE(player.tap("接旨"));
    ASSERT_TRUE(plays());
    the<Shell>().user().best_score = 40;
    endRunWith(28);
    // Hasty taps on the replay button after the end. They and the one shortly after must start
    // nothing; after a further pause the same tap does.
    for (int tap = 0; tap < 5; ++tap) player.tapAt({630, 1770}), player.wait(0.2);
    player.wait(0.3);
    player.tapAt({630, 1770});
    EXPECT_FALSE(plays());
    player.wait(0.7);
    // The missing points are counted from this run's 28: 12 up to the best of 40, and 32 up to the
    // fruit's 60.
    EXPECT_TRUE(player.sees("最佳 40 还差 12")) << player.texts();
    EXPECT_TRUE(player.sees("果子目标 60 还差 32"));
    player.tapAt({630, 1770});
    EXPECT_TRUE(plays());
}

TEST_F(ShellTest, AChestFindsItsPlaceAlsoAfterALateRegistration) {
    open("2048Main");
    ASSERT_TRUE(plays());
    endRunWith(10);
    answers();
    player.wait(1);
    ASSERT_TRUE(player.tap("再来一次"));
    ASSERT_TRUE(plays());
    // An answer that knows only the best of 10 comes in while the run already stands at 20. It
    // must not cost the result its chest or the chest its place in the panel.
    answerWith(R"({"error": 0, "best_score": 10})");
    the<Shell>().record().Register([](const GameUser*) {});
    the<Shell>().user().score = 20;
    the<Shell>().endRun({.outcome = Outcome::passed, .delay = 0.5f});
    answers();
    player.wait(1);
    EXPECT_TRUE(stage().findByTag("GameoverContent")) << "it would lie over the result";
}

TEST_F(ShellTest, TheBadgeOfARecordGoesWithIt) {
    open("2048Main");
    ASSERT_TRUE(plays());
    the<Shell>().user().best_score = 40;
    const auto shown = [this](int score) {
        the<Shell>().user().score = score;
        player.frame();
        return the<Shell>().hud().showsRecord();
    };
    // Equalling the best is no record. 41 is one, and falling back to 40, as after a move is
    // undone, takes the badge away again.
    EXPECT_FALSE(shown(40));
    EXPECT_TRUE(shown(41));
    EXPECT_FALSE(shown(40));
    EXPECT_TRUE(shown(44));
}

TEST_F(ShellTest, TheGoalShowsOnlyInARunThatCountsAndItsFruitLeadsToTheTree) {
    const GameSpec& first = farmOrder()[0];
    // A build may contain only some of the games, and without this one there is nothing to open.
    if (!scenes::find(first.dappid)) GTEST_SKIP() << "the build lacks the first fruit's game";
    FarmTreeUser::Register([](const FarmTreeUser*) {});
    answers();
    FarmTreeUser::Challenge(first);
    open("2048Home");
    player.wait(1);
    // Another game's fruit is the current one, so this home shows its own best but no goal.
    EXPECT_TRUE(player.sees("最高分：0")) << player.texts();
    EXPECT_FALSE(player.sees("果子目标") || player.sees("接旨"));

    open(first.dappid);
    ASSERT_TRUE(player.tap("接旨")) << player.texts();
    ASSERT_TRUE(player.waitFor([&] { return player.sees("果子目标"); }));
    ASSERT_TRUE(player.tap("开始"));
    ASSERT_TRUE(plays());
    // Taken before the end, so that the rise below shows that passing the fruit brought water.
    const Decimal water = BaseUser::GetWater();
    endRunWith(first.farm.target);
    ASSERT_TRUE(player.tap("去果树")) << player.texts();
    EXPECT_TRUE(player.waitFor([&] { return scene() == "FarmTree"; }));
    EXPECT_GT(BaseUser::GetWater(), water);
}

TEST_F(ShellTest, TheMusicStepsBackBehindAResultAndReturnsAfterIt) {
    const auto music = [this] {
        player.wait(0.1);
        sounds().muteMusic(false);  // this game's scenes begin silent
        // Gives the music time to fade to its new loudness before it is measured.
        player.wait(1.5);
        return sounds().musicHeard();
    };
    open("2048Main");
    ASSERT_TRUE(plays());
    EXPECT_EQ(music(), 1);
    endRunWith(8);
    EXPECT_LT(music(), 0.5f);
    the<Shell>().replay();
    EXPECT_EQ(music(), 1);
}

TEST_F(ShellTest, AGoalMetWhileNoServerHasTimeOpensItsFruitLater) {
    // Two courses of failure for the fruit's request. The second begins with a lost answer, where
    // the server may have unlocked the fruit without the phone knowing, so a repeat has to be
    // harmless.
    for (const std::vector<const char*>& faults : {std::vector{"status", "garbage", "error"}, {"lost", "error"}}) {
        SCOPED_TRACE(faults.front());
        newPhone();
        launchFromTree(findByDappid("2048Classic")->farm.target);
        open("2048Main");
        ASSERT_TRUE(player.tap("接旨")) << player.texts();
        ASSERT_TRUE(plays());
        fault("status", "g2048ClassicGameOver");
        for (const char* kind : faults) fault(kind, "FarmTree");
        endRunWith(findByDappid("2048Classic")->farm.target);
        answers();
        ASSERT_TRUE(player.waitFor([&] { return player.sees("联网后解锁下一颗"); })) << player.texts();
        // Each pause is longer than the one before, which leaves room for retries that come at
        // growing intervals.
        for (int pause : {6, 11, 21, 41}) {
            player.wait(pause);
            answers();
        }
        EXPECT_TRUE(player.waitFor([&] { return player.sees("去果树"); })) << player.texts();
        EXPECT_FALSE(FarmTreeUser::GetFruitData("2048Classic")->locked);
    }
}

TEST_F(ShellTest, WhoIsActiveDoesNotPutOffHisPassedFruit) {
    const int target = findByDappid("2048Classic")->farm.target;
    launchFromTree(target);
    open("2048Main");
    ASSERT_TRUE(player.tap("接旨")) << player.texts();
    ASSERT_TRUE(plays());
    http().offline = true;
    endRunWith(target);
    // The retries run into the dead network, so their intervals have time to grow before it
    // returns.
    for (int pause : {6, 11, 21, 41}) player.wait(pause), answers();
    http().offline = false;
    // Three visits of eight seconds make 24, less than the last pause above. Opening the hub must
    // therefore not start the waiting anew, or the fruit would stay locked.
    for (int visits = 0; visits < 3; ++visits) {
        open("Shop");
        for (int seconds = 0; seconds < 8; ++seconds) player.wait(1), answers();
    }
    EXPECT_FALSE(FarmTreeUser::GetFruitData("2048Classic")->locked);
}

TEST_F(ShellTest, EveryGameThatIsBuiltTellsHowItIsPlayed) {
    // Games that this build lacks may be without help.
    for (const GameSpec& game : catalogue()) EXPECT_TRUE(!scenes::find(game.dappid) || !game.help.empty()) << game.code;
    open("2048Home");
    ASSERT_TRUE(player.tap("帮助")) << player.texts();
    EXPECT_TRUE(player.waitFor([&] { return player.sees(findByDappid("2048Classic")->help[1]); }));
}

TEST_F(ShellTest, TheWalletOpensAlsoWhenTheServerIsSilentButNotOverARun) {
    fault("empty");
    open("2048Home");
    answers();
    EXPECT_EQ(toasts, std::vector<std::string>{"登录失败\n请检查网络！"});
    fault("empty");
    // The failed answer is held until the player has moved on to another scene, so its message has
    // no one to reach and the count of toasts stays at 1.
    engine::http().holdAnswers = true;
    open("2048Home");
    open("Guide");
    engine::http().holdAnswers = false;
    answers();
    EXPECT_EQ(toasts.size(), 1) << "who has left the game isn't told";
    open("2048Home");
    fault("empty");
    ASSERT_TRUE(player.tap("钱包")) << player.texts();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("余额：0.00元"); })) << player.texts();

    open("2048Main");
    ASSERT_TRUE(plays());
    // The same wallet is asked for twice: during the run it must not appear, and during the pause
    // it may.
    for (const bool paused : {false, true}) {
        if (paused) player.key("escape");
        GameWalletController::Open(*findByDappid("2048Classic"));  // its answer may come when a run has begun
        answers();
        player.wait(0.5);
        EXPECT_EQ(player.sees("余额：0.00元"), paused);
    }
    // The run goes on without the pause panel being used, and the wallet has to close by itself so
    // that it doesn't cover the game.
    the<Shell>().resume();  // as a revive does that is paid at last
    EXPECT_TRUE(player.waitFor([&] { return !player.sees("余额：0.00元"); }));
}

}  // namespace Tovani::Game::test
