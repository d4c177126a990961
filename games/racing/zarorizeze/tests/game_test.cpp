/*
 * Checks the rules by stepping a GameController frame by frame with set seeds, then the whole game
 * through the app with a player who taps, waits and presses keys. The rule tests set missiles,
 * coins and the launcher's wait directly to bring about one situation at a time. The play tests
 * change the user's saved level and look at the scene, the record and the level reported at the
 * end of a run.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/racing/zarorizeze/orbit.h"
#include "games/racing/zarorizeze/tests/pilot.h"
#include "platform/gameframework/record/game_record.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::ZarorIzeze {

namespace {

// Returns a game whose ship is already under way, with the tap so recent that another at once is
// refused.
GameController started(int level, int seed = 1) {
    GameController game(level, engine::Random(seed));
    game.StartGame();
    game.tap();
    return game;
}

}  // namespace

TEST(ZarorIzezeRules, TheFirstTapStartsAHastySecondIsIgnoredAndALapClearsTheLevel) {
    // Laps follow from the speed: 2 / 0.55 seconds at level 1 and 2 seconds at level 10.
    for (auto [level, lapFrames] : {std::pair{1, 218}, {10, 120}}) {
        auto game = started(level);
        EXPECT_FALSE(game.tap());
        int frames = 0;
        // Resetting the wait before each frame keeps the launcher from ever firing, so nothing but
        // the coins can end the level.
        for (; !game.isGameFinished; ++frames) game.launcher.waited = 0, game.advance();
        EXPECT_EQ(game.ship.dir, 1);
        // Coin 30 lies at 19 / pi, about 6.05 radians, and is touched some 0.12 before that. That
        // is about 0.945 of a full turn.
        EXPECT_NEAR(frames, lapFrames * 0.945, 2);  // the last coin lies before the top
        // A missile right on the ship must do no harm once the level is cleared.
        game.missiles = {{{0, 1}, game.shipPosition()}};
        game.advance();
        EXPECT_FALSE(game.isGameOver);
    }
}

TEST(ZarorIzezeRules, AMissileRestsTwoSecondsAtACoinAndOneThatMissesIsRemoved) {
    for (int level : {1, 20}) {
        GameController game(level, engine::Random(1));
        // One missile flies at a coin and the other midway between two. Neighbouring coins are
        // about 0.55 apart, so it passes each at 0.28, beyond the 0.16 of a hit.
        game.missiles = {{game.coinPosition(9).normalized()},
                         {(game.coinPosition(20) + game.coinPosition(21)).normalized()}};
        // The ship was never started, so no further missiles come. At level 1 the first missile
        // sticks in frame 26 and goes 120 frames later, in about frame 146; at level 20 it is
        // about frame 126. Both fall between the checks after 110 and 150 frames, and the other
        // missile is out of view by frame 90.
        for (int i = 0; i < 110; ++i) game.advance();
        ASSERT_EQ(game.missiles.size(), 1u);
        EXPECT_TRUE(game.missiles[0].stuck);
        for (int i = 0; i < 40; ++i) game.advance();
        EXPECT_TRUE(game.missiles.empty());
        EXPECT_EQ(game.remainingCoins(), 30);
    }
}

TEST(ZarorIzezeRules, EveryLevelIsOftenWonByOneWhoNeedsAQuarterOfASecond) {
    for (int level : {1, 4, 5, 10, 20}) {
        int won = 0;
        for (int seed = 0; seed < 12; ++seed) {
            auto game = started(level, seed);
            // At most a minute of play. A run that is lost or not finished by then leaves coins
            // and does not count as won.
            for (int frame = 0; frame < 3600 && !game.isGameFinished; ++frame) {
                if (shouldTurn(game, 15)) game.tap();
                game.advance();
                game.takeEvents();
            }
            won += game.remainingCoins() == 0;
        }
        // Below level 5 every seed must be won; from there on, where missiles take two or more
        // steps a frame, 5 of 12 are enough.
        EXPECT_GE(won, level < 5 ? 12 : 5) << level;
    }
}

TEST(ZarorIzezeRules, AMissileFliesWhereItsAimWasShown) {
    for (int seed = 0; seed < 10; ++seed) {
        auto game = started(5, seed);
        const Vec2 shown = game.nextAim();
        while (game.missiles.empty()) game.advance();
        // Rounding may shift the launch by a frame, in which the ship turns about 0.04 radians at
        // level 5. The tolerance is a little above that.
        EXPECT_LT(distance(shown, game.missiles[0].moveDirection), 0.06f);
    }
}

using ZarorIzezePlayTest = Tovani::test::PlayTest;

TEST_F(ZarorIzezePlayTest, ABrokenOffRunGoesOnIsReportedByItsLevelAndTheNextBeginsAtOne) {
    open("zarorIzeze");
    player.wait(1);
    // Stands for a run broken off at level 3, which the next opening must take up without the
    // opening scene.
    user().level = 3;
    engine::settings().setInt("PlayerImageId", 99);
    open("zarorIzeze");
    player.wait(2);
    ASSERT_EQ(scene(), "Game");
    GameController& game = the<Orbit>().game;
    EXPECT_EQ(game.level, 3);
    // Coin 1 is the nearest ahead of a ship at the top, so a single tap clears the level in a
    // moment.
    game.coins = {1};
    player.tapAt(player.middle());
    player.wait(2);
    EXPECT_EQ(game.level, 4);
    the<Shell>().onAppPause(true);
    // A fresh record is read here, so the level must really have been stored during the pause.
    EXPECT_EQ(GameRecord(the<Shell>().spec).user().level, 4) << "should the phone end the app";
    the<Shell>().resume();

    // Flies from the centre straight up, to the top of the orbit where a ship that has not been
    // started rests.
    game.missiles = {{{0, 1}}};
    player.wait(4);
    EXPECT_EQ(sent("ZarorIzezeGameOver")["body"]["best_level"].toInt(), 4);
    open("zarorIzeze");
    player.wait(2);
    EXPECT_EQ(scene(), "ZarorIzezeMain");
    EXPECT_EQ(user().level, 1);
    EXPECT_EQ(user().number("gold_coins"), 0);
}

TEST_F(ZarorIzezePlayTest, WhoLeavesKeepsTheLevelThatHeHasReached) {
    open("zarorIzeze");
    player.wait(1);
    answers();
    ASSERT_TRUE(player.tap("开始"));
    player.wait(1);
    the<Orbit>().game.coins = {1};
    player.tapAt(player.middle());
    // Waits for the record and not only the game, since the record is what leaving reports.
    ASSERT_TRUE(player.waitFor([&] { return user().level == 2; }));
    player.wait(1);
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    answers();
    EXPECT_EQ(sent("ZarorIzezeGameOver")["body"]["best_level"].toInt(), 2);
}

TEST_F(ZarorIzezePlayTest, ASavedRunAndTheLeftOneForAProductThatItGivesWayToCountAsFarAsTheyHaveGot) {
    open("zarorIzeze");
    answers();
    user().level = 6;
    playForProduct("zarorIzeze", 9);
    open("zarorIzeze");
    player.wait(2);
    // The run for a product starts from level 1, while the saved run it replaces is reported with
    // its level 6.
    EXPECT_EQ(user().level, 1) << player.texts();
    answers();
    EXPECT_EQ(sent("ZarorIzezeGameOver")["body"]["best_level"].toInt(), 6);
    // The second run gets a level of its own, so its report can be told from the first.
    user().level = 7;
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    answers();
    EXPECT_EQ(sent("ZarorIzezeGameOver")["body"]["best_level"].toInt(), 7);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("活力值"); })) << "its chest: " << player.texts();
}

TEST_F(ZarorIzezePlayTest, ARunForAProductIsNeverASavedOne) {
    playForProduct("zarorIzeze", 9);
    openAndStart("zarorIzeze");
    player.wait(1);
    user().level = 7;
    // The result is dropped on purpose; only requests made from here on matter to the count at the
    // end.
    newRequests();
    the<Shell>().onAppPause(true);
    EXPECT_EQ(user().number("_lost"), 1) << "the phone may end the app now";
    ASSERT_TRUE(player.tap("重来"));
    player.wait(2);
    answers();
    EXPECT_EQ(user().level, 1);
    EXPECT_EQ(user().best_level, 7);
    // Picks out reports of a finished game whose type is 0; the restart must send none.
    const auto isPaid = [](const auto& request) {
        return request["path"].text().ends_with("GameOver") && request["body"]["type"].toInt() == 0;
    };
    EXPECT_EQ(std::ranges::count_if(newRequests(), isPaid), 0);
}

}  // namespace Tovani::Game::ZarorIzeze
