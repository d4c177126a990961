/*
 * Tests the rules by themselves and then the scenes through a simulated player. `FdRules` steps a
 * `GameManager` with seeded dice and puts items right on the dragon, so that no test waits for a
 * lucky drop. `FdPlay` opens the real scenes, presses keys and buttons, and looks at the stored
 * values and the manager.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/data/settings.h"
#include "games/crackpot/fd/main_manager.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Crackpot::FD {

struct FdRules : testing::Test {
    engine::Random dice{1};
    GameManager game;

    FdRules() {
        // Without this, random items could meet the dragon between the fed ones.
        game.spawner.enable = false;
        game.StartGame();
        // Passes the half second in which the dragon can't play yet.
        wait(0.6f);
    }
    void wait(float seconds, std::optional<float> touch = {}) { advanceFor(game, seconds, touch, dice); }
    int feed(Tag tag, std::string_view sprite) {
        const int before = game.score;
        // The item lies at the dragon's own place without speed, so the next step meets it. A step
        // of a millisecond hardly moves the clock. The result is the change in score, 0 for a
        // clock.
        game.items.push_back({tag, &spriteNamed(sprite), game.dragon.at, {}});
        game.advance(0.001f, {}, dice);
        return game.score - before;
    }
};

TEST_F(FdRules, OnePictureInARowBuildsTheComboWhichAClockKeepsAndAGirlBreaks) {
    EXPECT_EQ(feed(Tag::Fruit, "F04"), 1);
    EXPECT_EQ(feed(Tag::Girl, "Girl"), -3);
    EXPECT_EQ(game.score, -2);
    EXPECT_EQ(feed(Tag::Fruit, "F04"), 1);
    EXPECT_EQ(feed(Tag::Fruit, "F04"), 2);
    EXPECT_EQ(feed(Tag::Time, "Clock"), 0);
    EXPECT_EQ(feed(Tag::Fruit, "F04"), 3);
    for (int gain : {2, 4, 6}) EXPECT_EQ(feed(Tag::Money, "Coin"), gain);
    // The clock added 3 to the 45 and set the running second back to 0. The 0.9 and the few short
    // steps since stay below a second, so 48 is still whole.
    wait(0.9f);  // the clock has begun its second anew
    EXPECT_EQ(game.time, 48);
}

TEST_F(FdRules, TheFallingDragonStillEatsButClocksAndBombsPassIt) {
    feed(Tag::Bomb, "Bomb");
    EXPECT_EQ(feed(Tag::Hotdog, "F11"), 1);
    feed(Tag::Time, "Clock");
    feed(Tag::Bomb, "Bomb");
    // The first bomb and the hot dog are gone. The clock and the second bomb came while the dragon
    // was tumbling and are left over.
    EXPECT_EQ(game.items.size(), 2u);
    // Just short of the 4 seconds of `resultDelay`: the dragon has long left the screen, yet the
    // result comes only with the next 0.2.
    wait(3.9f);
    EXPECT_TRUE(game.dragon.gone);
    EXPECT_EQ(game.state, GameState::playing);
    wait(0.2f);
    EXPECT_EQ(game.state, GameState::gameOver);
    EXPECT_EQ(game.time, 45);
}

TEST_F(FdRules, TheDragonStaysBetweenTheEdgesUntilTheTimeIsUp) {
    // The finger at 3 lies beyond the edge at 2.2. With the 0.6 of the set-up 44.6 seconds have
    // passed, so one is left, and the next half second uses it up.
    wait(44, 3);
    EXPECT_EQ(game.dragon.at, Vec2(2.2f, DragonControl::height));
    wait(0.5f);
    EXPECT_TRUE(game.dragon.tumbling);
}

TEST_F(FdRules, ItemsComeFasterWithTheScoreAndSomeForTheKingAlone) {
    for (auto [score, share] : {std::pair{-3, 1.0f}, {100, 1}, {101, 2}, {200, 2}, {201, 3}})
        for (int i = 0; i < 30; ++i) {
            game.spawner.ResetDelay(score, dice);
            // A delay times its share lies between 1 and 2, so 1.5 give or take a half; the extra
            // 0.001 allows for rounding. The scores sit on both sides of each step.
            EXPECT_NEAR(game.spawner.delay * share, 1.5f, 0.501f) << score;
        }
    for (bool normal : {true, false}) {
        Spawner spawner;
        std::vector<Item> items;
        std::set<std::string_view> names;
        // Steps of 2 seconds are as long as the longest delay, so each call drops an item and 2000
        // are enough to see all the pictures.
        for (int i = 0; i < 2000; ++i) spawner.advance(2, items, 0, normal, dice);
        for (const Item& item : items) names.insert(item.sprite->name);
        EXPECT_EQ(names.contains("Bag"), !normal);
        EXPECT_EQ(names.size(), normal ? 20u : 21u);
    }
}

TEST_F(FdRules, ADragonThatStandsStillHardlyEverWinsTheFruit) {
    int won = 0;
    for (int run = 0; run < 100; ++run) {
        // A fresh manager also has its spawner enabled again, unlike the one from the set-up. The
        // dice run on, so the runs differ.
        game = {};
        game.playNormal = run % 2;
        game.StartGame();
        while (!game.dragon.gone) wait(1, 0);
        won += game.score >= findByDappid("rizuvezadaVezivu")->farm.target;
    }
    EXPECT_LE(won, 3);
}

using FdPlay = test::PlayTest;

TEST_F(FdPlay, TheBackKeyAfterTheDragonsFallCostsNoRecord) {
    open("RizuvezadaVezivuMain");
    ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
    player.wait(0.6);
    player.tapAt(player.middle());
    GameManager& game = the<Feast>().manager;
    // The coin comes first and gives 2 points before the bomb ends the run. The key is pressed
    // after 1.5 seconds, ahead of the result at 4, and the 2 must still be stored.
    game.items = {{Tag::Money, &spriteNamed("Coin"), game.dragon.at, {}},
                  {Tag::Bomb, &spriteNamed("Bomb"), game.dragon.at, {}}};
    player.wait(1.5);
    player.key("escape");
    EXPECT_EQ(user().best_score, 2);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
}

TEST_F(FdPlay, TheDeleteKeyClearsTheStoredHighScoreOnlyInDebugMode) {
    engine::settings().setInt("highScore", 7);
    open("lvlMain");
    // The pass without debug mode has to come first, as the other one clears the 7.
    for (bool debug : {false, true}) {
        the<MainManager>().debugModeEnable = debug;
        player.key("delete");
        EXPECT_EQ(engine::settings().getInt("highScore"), debug ? 0 : 7);
    }
}

TEST_F(FdPlay, TheKingStaysForAReplayButNotPastTheTitle) {
    const auto playsAs = [&](bool normal) {
        return player.waitFor([&] { return the<Shell>().playing(); }) && the<Feast>().manager.playNormal == normal;
    };
    open("lvlMain");
    EXPECT_EQ(engine::settings().getInt("Sound"), 1);
    ASSERT_TRUE(player.tap("龙王模式：钱多，炸弹也多"));
    EXPECT_TRUE(playsAs(false));
    player.key("escape");
    ASSERT_TRUE(player.tap("重来"));
    player.wait(0.5);
    EXPECT_TRUE(playsAs(false));
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    ASSERT_TRUE(player.tap("开始"));
    EXPECT_TRUE(playsAs(true));
}

}  // namespace Tovani::Game::Crackpot::FD
