/*
 * Runs a made-up game through the real shell to check what a game's scene is told, and when, as
 * runs start, pause, end and are left. The test steers OddGame through the global wishes, which
 * also collects the calls it hears, because the stage creates the scene and the test never holds
 * it. Two catalogue rows cover a game with a separate home and one that does everything in a
 * single scene. The fixture resets wishes and both records before each test.
 */
#include "platform/gameframework/record/game_record.h"
#include "platform/gameframework/shell.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::test::odd {

using namespace engine;

// Shared by the tests and the scene. Assigning a new value clears the notes in heard as well,
// which some tests rely on.
struct Wishes {
    bool refuses = false, saved = false;
    std::vector<std::string> heard;
} wishes;

/// A game that does as the test wishes, and notes what it hears.
struct OddGame : GameScene {
    void startRun() override { wishes.heard.push_back("start"); }
    void continueRun() override { wishes.heard.push_back("continue"); }
    bool mayStart() override { return !wishes.refuses; }
    bool hasSavedRun() override { return wishes.saved; }
    // Turns the reason into a word, so that a test can compare the whole course of a run as one
    // list.
    void onRunLeft(Leaving why) override {
        wishes.heard.push_back(why == Leaving::forGood ? "left" : why == Leaving::forReplay ? "replay" : "app");
    }
};

struct Showroom : GameScene {
    Showroom() { shell.deepWorld({0, 2, -6}); }
};

/// The server knows both as the number game; the first has a home and a side scene, the second one scene for all.
GameSpec rowWith(ShortList<Name, 6> scenes, Name play) {
    GameSpec row = *findByDappid("2048Classic");
    row.scenes = scenes;
    row.playSceneName = play;
    row.screens = {};
    return row;
}

class OddGameTest : public Tovani::test::PlayTest {
protected:
    OddGameTest() {
        // Static, so the rows and scenes are set up once for the whole program. OddForgotten is
        // named in the row but given no scene, which WrongUseSaysWhatIsWrong needs.
        static const GameSpec homed = rowWith({"OddHome", "OddMain", "OddShowroom", "OddForgotten"}, "OddMain"),
                              single = rowWith({"OddSingle"}, {});
        [[maybe_unused]] static const GamePlay games[]{
            GamePlay(homed, "cosy").home<OddGame>().board<OddGame>().side<Showroom>("OddShowroom", {.title = "角色"}),
            GamePlay(single, "cosy").board<OddGame>()};
        for (const GameSpec* row : {&homed, &single}) {
            // Both the record in memory and its saved text have to go; either could carry a best
            // into the next test.
            GameRecord::of(*row).setAside();
            engine::settings().remove(row->settingsKey());
        }
        wishes = {};
    }
    Shell& shell() { return the<Shell>(); }
    bool plays() {
        return player.waitFor([&] { return shell().playing(); }, 1);
    }
    // Ends with the run under way and the request list empty, so that later checks see just what
    // the test itself causes. A failed ASSERT leaves this helper but not the calling test.
    void begin(std::string_view scene) {
        open(scene);
        ASSERT_TRUE(player.tap("开始")) << player.texts();
        ASSERT_TRUE(plays()) << player.texts();
        answers();
        newRequests();
    }
    using Heard = std::vector<std::string>;
};

TEST_F(OddGameTest, ALostRunIsAPlayAndNoMore) {
    begin("OddHome");
    const int plays = shell().user().play;
    shell().user().score = 50;
    shell().endRun({.outcome = Outcome::lost, .reason = "踩到雷了"});
    // The second end must change nothing: one play is counted, and the 50 of a lost run becomes no
    // best and is not reported.
    shell().endRun();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("踩到雷了"); })) << player.texts();
    answers();
    EXPECT_EQ(shell().user().play, plays + 1);
    EXPECT_EQ(shell().user().best_score, 0);
    EXPECT_TRUE(sent("GameOver").isNull());
}

TEST_F(OddGameTest, ARefusedStartLeavesThePlayerOnAStartPanel) {
    for (const char* entry : {"OddHome", "OddSingle"}) {
        SCOPED_TRACE(entry);
        begin(entry);
        // Also empties heard, which still holds the start from begin(); the check for an empty
        // list below depends on it.
        wishes = {.refuses = true};
        shell().endRun({.outcome = Outcome::lost});
        ASSERT_TRUE(player.tap("再来一次"));
        ASSERT_TRUE(player.tap("开始")) << player.texts();
        EXPECT_FALSE(plays());
        EXPECT_EQ(scene(), entry);
        EXPECT_TRUE(player.sees("开始"));
        EXPECT_EQ(wishes.heard, Heard{});
        // The next entry has to be able to start its run again.
        wishes.refuses = false;
    }
}

TEST_F(OddGameTest, ASavedRunGoesOnWithItsScoreUnlessANewOneIsAskedFor) {
    begin("OddHome");
    player.wait(0.4);
    shell().user().score = 70;
    // Set after the first start, so that going home now offers to continue. Continuing keeps the
    // 70, a new game begins at 0.
    wishes.saved = true;
    shell().goHome();
    ASSERT_TRUE(player.tap("继续")) << player.texts();
    ASSERT_TRUE(plays());
    EXPECT_EQ(shell().user().score, 70);
    player.wait(0.4);

    shell().goHome();
    ASSERT_TRUE(player.tap("新游戏")) << player.texts();
    ASSERT_TRUE(plays());
    EXPECT_EQ(shell().user().score, 0);
    EXPECT_EQ(wishes.heard, (Heard{"start", "left", "continue", "left", "start"}));
}

TEST_F(OddGameTest, ARunHearsOnceThatItIsLeftByWhateverWay) {
    begin("OddSingle");
    // The pause is heard as app without ending the run. Replaying then leaves it and starts the
    // next, and opening another scene leaves that one for good.
    stage().pauseApp(true);
    ASSERT_TRUE(player.tap("重来")) << player.texts();
    ASSERT_TRUE(plays());
    open("OddHome");  // as a dialog does, past the shell
    EXPECT_EQ(wishes.heard, (Heard{"start", "app", "replay", "start", "left"}));

    begin("OddSingle");
    shell().endRun();
    // Drops what was heard up to the end, so any further note would come from leaving the finished
    // run.
    wishes.heard.clear();
    shell().goHome();
    player.wait(0.1);
    EXPECT_EQ(wishes.heard, Heard{}) << "a run that is over has nothing to save";
}

TEST_F(OddGameTest, AReportInMidRunRaisesTheBestAndTheRunGoesOn) {
    begin("OddSingle");
    const int plays = shell().user().play;
    shell().user().score = 40;
    // Reports the 40 without counting a play. The two seconds that follow give a chest time to
    // appear if it wrongly would.
    shell().tellProgress();
    answers();
    player.wait(2);
    EXPECT_EQ(sent("GameOver")["body"]["best_score"].toInt(), 40);
    EXPECT_EQ(shell().user().play, plays);
    EXPECT_TRUE(shell().playing());
    EXPECT_FALSE(player.sees("活力值")) << "the chest waits";

    shell().endRun();
    answers();
    EXPECT_TRUE(sent("GameOver").isNull()) << "the same best earns nothing twice";
    EXPECT_TRUE(player.waitFor([&] { return player.sees("新纪录") && player.sees("活力值"); })) << player.texts();
}

TEST_F(OddGameTest, ASideSceneHasAHeaderAWayBackAndNothingOverItsMeshes) {
    open("OddShowroom");
    player.wait(0.1);
    EXPECT_TRUE(player.sees("角色"));
    // A backdrop would cover the meshes of the deep world.
    EXPECT_FALSE(stage().find<look::Backdrop>());
    EXPECT_TRUE(stage().pressBack());
    player.frame();
    EXPECT_EQ(scene(), "OddHome");
}

TEST_F(OddGameTest, WrongUseSaysWhatIsWrong) {
    // In this style the child process runs the test from its beginning, which is sounder than a
    // bare fork where threads are running.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    open("OddSingle");
    // The expected text is a pattern, and its two dots stand for the parentheses.
    EXPECT_DEATH(shell().bursts(), "bursts.. needs flatWorld");
    EXPECT_DEATH(shell().user().number("typo"), "no field \"typo\"");
    EXPECT_DEATH(shell().user().set("typo", 1), "no field \"typo\"");
    EXPECT_DEATH(GamePlay("MG", "cosy"), "no game with the code \"MG\"");
    EXPECT_DEATH(GamePlay("V2048", "cosy").board<OddGame>("2048Mian"), "no scene \"2048Mian\"");
    EXPECT_DEATH(open("OddForgotten"), "says nothing of its scene \"OddForgotten\"");
    EXPECT_DEATH(Ref<look::Hud>()->update(), "Ref<look::Hud> is empty");
}

}  // namespace Tovani::Game::test::odd
