/*
 * Checks the garden at two levels. The first three tests step GameControl directly, so they cover
 * the rules without a scene. The last two open scenes through PlayTest and tap as a player would,
 * to follow the score through game over and revival.
 */
#include <gtest/gtest.h>

#include "app/play/flight_player.h"
#include "engine/data/settings.h"
#include "games/crackpot/vezeda/garden.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Vezeda {

using Flight::GameControl, Flight::GameState;

TEST(VezedaRules, TheBirdHoversAndHeedsNoTapUntilThePlayBegins) {
    GameControl control(rules, 1);
    // Ten seconds with a tap in each frame: before OnPlay() none may lift the bird out of its
    // hovering range or bring a column.
    for (int frame = 0; frame < 600; ++frame) {
        control.advance(1 / 60.0f, true);
        ASSERT_GT(control.bird.y, 0.6f);
        ASSERT_LT(control.bird.y, 2.3f);
    }
    EXPECT_TRUE(control.pool.columns.empty());
}

TEST(VezedaRules, GapsAtTheVeryTopAndBottomByTurnsCanBeFlownAndScoreOnceEach) {
    GameControl control(rules, 1);
    // The gaps jump between the lowest and the highest place, the longest climbs and dives there
    // are.
    app::Pilot().fly(control, 20, [](int index) { return index % 2 ? -1 : 3.5f; });
    EXPECT_EQ(control.score, 20);
    EXPECT_EQ(control.pool.index, 21);
    EXPECT_EQ(control.pool.columns.size(), 5u);
}

TEST(VezedaRules, ThereIsNoWayOverTheLanternsAndTheDeadBirdLiesStill) {
    GameControl control(rules, 1);
    control.OnPlay();
    // Fifteen seconds with a flap on every eighth frame, enough to drive the bird up into the
    // lanterns and then leave it time to fall.
    for (int frame = 0; frame < 900; ++frame) control.advance(1 / 60.0f, frame % 8 == 0);
    EXPECT_EQ(control.struck, Flight::Solid::top);
    EXPECT_EQ(control.score, 0);
    EXPECT_EQ(control.bird.y, -2.1f);
    EXPECT_EQ(control.pool.index, 2);  // none after the end
}

using VezedaPlay = test::PlayTest;

TEST_F(VezedaPlay, AGuestStartsARunThatWaitsForItsTapAndARevivedOneKeepsItsScore) {
    // A leftover count, to show that a new run sets it back to zero.
    engine::settings().setInt("revive", 2);
    open("VezedaHome");
    ASSERT_TRUE(player.tap("游客"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "VezedaMain" && the<Shell>().playing(); }));
    EXPECT_EQ(engine::settings().getInt("revive"), 0);
    player.wait(1);
    player.tapAt(pauseButton);  // neither the pause button nor the panel's is a flap
    ASSERT_TRUE(player.tap("继续"));
    player.wait(1);
    EXPECT_EQ(the<Garden>().control.gameState, GameState::ready);

    // The score is set in both places, the user's and the control's, before the run starts.
    user().score = the<Garden>().control.score = 4;
    // This single tap starts the flight; with no more to follow, the bird crashes and the panel
    // appears.
    player.tapAt(player.middle());
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    const auto report = sent("VezedaGameOver")["body"];
    EXPECT_EQ(report["score"].toInt(), 4);
    EXPECT_TRUE(report["dappid"].isNull());
    // Set by hand before the scene opens, so this run begins as a revived one and is running
    // without a tap.
    Garden::isRevive = true;
    open("VezedaMain");
    ASSERT_TRUE(player.waitFor([&] { return the<Garden>().control.gameState == GameState::running; }));
    EXPECT_EQ(user().score, 4);
}

TEST_F(VezedaPlay, OnlyADeveloperIsOfferedARevive) {
    // The order matters: the round with the variable set comes last and leaves its panel open for
    // the tap after the loop.
    for (bool debug : {false, true}) {
        if (debug) setenv("ORCHARD_DEBUG", "1", 1);
        open("VezedaMain");
        ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
        the<Garden>().control.score = 3;
        player.tapAt(player.middle());
        ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
        // Cleared once the panel is up, so the next test starts without it.
        unsetenv("ORCHARD_DEBUG");
        EXPECT_EQ(player.sees("复活"), debug);
    }
    ASSERT_TRUE(player.tap("复活"));
    ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
    EXPECT_EQ(user().score, 3);
    EXPECT_EQ(engine::settings().getInt("revive"), 1);
}

}  // namespace Tovani::Game::Vezeda
