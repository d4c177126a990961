/*
 * Checks the rules directly on a one-row board, then plays whole scenes through a virtual player.
 * The scene tests set the mode, open the scene and turn cells into screen places for taps. They
 * compare the outcome with the run's own counters, the stored user data and the reports sent.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/puzzles/minesweeper/field.h"
#include "platform/account/challenge.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::MineSweeper {
namespace {

TEST(MineSweeperRules, AWavePassesThroughFlagsAndEnds) {
    engine::Random chance(1);
    GameManager run({"", 1, 7, 1}, chance);
    // Replaces the random layout: the one bomb lies at the right end, so after the recount cell 5
    // shows 1 and those left of it show 0.
    for (const Index cell : run.cells.cells()) run.cells[cell].hasBomb = cell.x == 6;
    run.CheckBombs();
    run.Mark(true);
    for (const int x : {1, 2, 6}) run.OnTap({x, 0});
    run.Mark(false);
    // The tap on the flagged bomb does nothing. The one on 0 starts a wave that passes the flags
    // on 1 and 2 and stops at the number on 5.
    for (const int x : {6, 0}) run.OnTap({x, 0});
    advanceFrames(run, 120);
    EXPECT_FALSE(run.spreading());
    // Cells 0, 3, 4 and 5 are open, with 1 and 2 still under flags. Six are needed to win.
    EXPECT_EQ(run.uncovered, 4);
    EXPECT_TRUE(run.in("PLAYING"));

    for (const int x : {1, 2}) run.PutFlag({x, 0}), run.OnTap({x, 0});
    // The first second is counted and brings the win; the next one no longer adds to the clock.
    run.advance(1);
    run.advance(1);
    EXPECT_TRUE(run.in("GAME_WIN"));
    EXPECT_NEAR(run.play_time, 3, 0.01);
}

struct MineSweeperPlayTest : test::PlayTest {
    Field& begin(PlayMode mode) {
        GameManager::playMode = mode;
        open("MineSweeperMain");
        player.wait(0.5);
        return the<Field>();
    }
    // Depends on the camera, so a place must be asked for again after a pan or pinch.
    engine::Vec2 at(Index cell) { return player.at(the<Field>(), the<Field>().placeOf(cell)); }
    // Conditions are tested anew before each tap, since an earlier tap may have opened the cell or
    // ended the run. With bombs set, the first tap ends it.
    void tapAll(bool bombs) {
        const GameManager& run = *the<Field>().run;
        for (const Index cell : run.cells.cells())
            if (run.cells[cell].covered && run.cells[cell].hasBomb == bombs && run.in("PLAYING"))
                player.tapAt(at(cell));
        player.wait(3);
    }
};

TEST_F(MineSweeperPlayTest, OnlyAShortStillPressIsATapHoweverOften) {
    const GameManager& run = *begin(superHard).run;
    ASSERT_TRUE(player.tap("插旗"));
    // The first short press plants the flag and the second takes it away.
    for (const int flags : {1, 0}) {
        player.hold(at({3, 3}), 0.2);
        player.wait(0.05);
        EXPECT_EQ(run.currentFlags, flags);
    }
    // Held too long, and then dragged: neither may leave a flag.
    player.hold(at({3, 3}), 0.5);
    player.drag({at({4, 4}), at({7, 4})}, 0.1);
    const float pitch = at({1, 0}).x - at({0, 0}).x;
    // Two fingers move apart, from 80 to 680 between them.
    player.startDrag({{500, 900}, {200, 900}}, 0.25);
    player.drag({{580, 900}, {880, 900}}, 0.25);
    player.wait(0.2);
    // Neither counter can be negative, so a sum of 0 means that both are 0.
    EXPECT_EQ(run.currentFlags + run.uncovered, 0);
    EXPECT_GT(at({1, 0}).x - at({0, 0}).x, pitch * 1.05f);
    for (int pull = 0; pull < 3; ++pull) player.drag({{200, 900}, {900, 900}});
    EXPECT_GT(at({0, 0}).x, 48);
}

TEST_F(MineSweeperPlayTest, OnlyAWonHardRunIsReported) {
    // The winning hard run comes last, because the best time it stores would spoil the check for
    // the others.
    for (const auto& [mode, win] : {std::pair{easy, true}, {hard, false}, {hard, true}}) {
        begin(mode);
        tapAll(!win);
        const bool counts = mode == hard && win;
        EXPECT_EQ(sent("MineSweeperGameOver").isNull(), !counts);
        EXPECT_EQ(user()["best_play_time"].toDouble() > 0, counts);
    }
}

TEST_F(MineSweeperPlayTest, ALossInTheFrameOfAPauseEndsTheChallengeAndIsNoPlay) {
    playForProduct("MineSweeperMenu", 0, false);
    GameManager& run = *begin(hard).run;
    const int plays = user().play;
    run.play_time = 12;
    player.frame();
    // The projection is true for bombs, so max returns the first bomb's cell.
    run.OnTap(std::ranges::max(run.cells.cells(), {}, [&](Index cell) { return run.cells[cell].hasBomb; }));
    // No frame passes between tap and pause, so the loss has to be shown after going on.
    the<Shell>().pause();
    ASSERT_TRUE(player.tap("继续"));
    player.wait(3);
    const auto report = sent("MineSweeperGameOver")["body"];
    EXPECT_EQ(report["type"].toInt(), 1);
    EXPECT_EQ(report["play"].toInt(), plays);
    EXPECT_GE(report["play_time"].toDouble(), 12);
    EXPECT_EQ(report["best_play_time"].toDouble(), 0);
    EXPECT_FALSE(ChallengeUser::Data());
}

TEST_F(MineSweeperPlayTest, OnlyADeveloperCanStopTheClock) {
    const GameManager& run = *begin(hard).run;
    // The clock is read after the key, so what counts is whether it still moves from then on.
    const auto clockRunsAfterQ = [&] {
        player.key("q");
        const float before = run.play_time;
        player.wait(0.2);
        return run.play_time > before;
    };
    EXPECT_TRUE(clockRunsAfterQ());
    setenv("ORCHARD_DEBUG", "1", 1);
    EXPECT_FALSE(clockRunsAfterQ());
    // A second press starts it again.
    EXPECT_TRUE(clockRunsAfterQ());
    // The variable belongs to the whole process and would reach later tests.
    unsetenv("ORCHARD_DEBUG");
}

TEST_F(MineSweeperPlayTest, TheTutorialSurvivesRubbishAndStaysAwayWhenAsked) {
    // This isn't valid Base64, and must count as not having asked for silence.
    engine::settings().setText("tutorialState", "%%");
    open("MineSweeperMenu");
    ASSERT_TRUE(player.tap("不再显示"));
    open("MineSweeperMenu");
    player.wait(1);
    EXPECT_FALSE(player.sees("不再显示"));
}

}  // namespace
}  // namespace Tovani::Game::MineSweeper
