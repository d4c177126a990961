/*
 * Checks the climbing rules directly, frame by frame, and the shop and the first tap through the
 * whole app. The long climb takes its launches from findLaunch, so it fails also when no launch
 * can be found.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/agile/lc/play.h"
#include "games/agile/lc/tests/aim.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Agile::LC {

TEST(LcRules, TheClimbCanBeKeptUpAtFullSpeedAndEveryFifthDeckPays) {
    for (int seed = 1; seed <= 6; ++seed) {
        engine::Random random(seed);
        GameController game;
        game.StartGame(random);
        game.camera.timer = 1;
        int coins = 0;
        for (int frame = 0; game.started && game.score < 40; ++frame) {
            // One search can play nine trials of up to 110 frames, so it runs only on every sixth
            // frame.
            if (const auto impulse = frame % 6 ? std::nullopt : findLaunch(game)) game.launch(*impulse);
            coins += game.advance(1.0f / 60, random).coin;
            for (size_t i = 1; i < game.buffer.size(); ++i) ASSERT_FALSE(game.buffer[i - 1].saw && game.buffer[i].saw);
        }
        // A run that ends early leaves the score under 40, and the seed tells which run it was.
        EXPECT_EQ(game.score, 40) << seed;
        EXPECT_EQ(coins, 8);
    }
}

TEST(LcRules, ADeckScoresOnceAndHalfASecondOnItStartsTheCameraAfreshInEachRun) {
    engine::Random random;
    GameController game;
    game.StartGame(random);
    game.player.at.x = game.buffer[0].platform.x;
    const auto wait = [&](int frames) { advanceFrames(game, frames, random); };
    // Up 8.5 peaks about 3.7 above its start, over the row gap of 3.5. Up 4 peaks near 0.8 and
    // falls back to the same deck, which must not score again.
    for (float up : {8.5f, 4.0f}) {
        game.launch({0, up});
        do wait(1);
        while (!game.player.resting);
        wait(15);
        EXPECT_FALSE(game.camera.isMoving);
    }
    EXPECT_EQ(game.score, 1);
    wait(900);
    EXPECT_EQ(game.end, GameController::End::edge);
    game.StartGame(random);
    EXPECT_EQ(game.camera.timer, 0);
    // The pointer is some 48 units from the ball, so the pull has to be cut to the limit.
    EXPECT_NEAR(Player{}.impulse({30, -40}).length(), maxPower, 0.001f);
}

TEST(LcRules, ASawTurnsBackOrComesInThroughTheOtherPortal) {
    for (bool portal : {false, true}) {
        // Starts beyond the right edge, moving right. A plain saw must come back with its
        // direction reversed, one with a portal must appear on the left and keep its direction.
        Saw saw{{halfWidth + 0.39f, 0}, 0.3f, 2, 1, portal};
        for (int i = 0; i < 30; ++i) saw.advance(0.02f);
        EXPECT_EQ(saw.at.x < 0, portal);
        EXPECT_EQ(saw.direction > 0, portal);
    }
}

using LcPlay = Tovani::test::PlayTest;

TEST_F(LcPlay, TheShopWrapsAndSellsOnceAndAPlainTapLaunchesNothing) {
    open("LauncherMain");
    player.wait(1);
    user().set("gold_coins", 60);
    ASSERT_TRUE(player.tap("商店"));
    // One step back from the first skin wraps to the last, which costs all 60 coins.
    player.tapAt({112, 1520});
    ASSERT_TRUE(player.tap("PRICE:60"));
    ASSERT_TRUE(player.tap("SELECTED"));
    EXPECT_EQ(user().number("gold_coins"), 0);
    EXPECT_EQ(engine::settings().getInt("LauncherItem 6"), 1);
    EXPECT_EQ(engine::settings().getInt("Launcher_selected_Item"), 6);
    player.tapAt({112, 1520});
    ASSERT_TRUE(player.tap("PRICE:50"));
    // Without coins the tap buys nothing. Reading 0 and not the default -1 shows that the save
    // wrote the unsold skins too.
    EXPECT_EQ(engine::settings().getInt("LauncherItem 5", -1), 0);
    EXPECT_TRUE(toasts.empty());
    player.key("escape");
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.5);
    // Beside and below the ball, so that a tap taken for a pull would send it sideways.
    player.tapAt(player.inWorld({0.4f, -3.4f}));
    player.wait(0.1);
    EXPECT_EQ(the<Play>().climb().player.at.x, 0);
}

}  // namespace Tovani::Game::Agile::LC
