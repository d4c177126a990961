/*
 * Checks the tower's rules and ladder on bare objects, then the scene through a virtual player.
 * The first three tests set block positions or send ladder events directly. The others change the
 * user's record at chosen moments and check what a run loads from it or writes back.
 */
#include <gtest/gtest.h>

#include "games/agile/tower/play.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"
#include "tests/new_phone.h"

namespace Tovani::Game::Agile::TT {

TEST(TowerRules, ADropSnapsIsCutOrMisses) {
    struct Case {
        float at;
        bool hit;
        float x, width, cutX;
    };
    engine::Random random;
    // In turn: a snap, a cut on the right, a cut on the left, edges that just touch, and a miss,
    // which hands back the whole block. A cutX of 9 stands for no broken block.
    for (Case c : {Case{0.1f, true, 0, 2.4f, 9},
                   {0.4f, true, 0.4f, 2, 2.4f},
                   {-0.4f, true, 0, 2, -0.4f},
                   {2.4f, true, 2.4f, 0, 2.4f},
                   {2.41f, false, 0, 2.4f, 2.41f}}) {
        GameManager game;
        game.initialize(random);
        game.activeBlock.x = c.at;
        const auto drop = game.drop(random);
        EXPECT_EQ(drop.hit, c.hit) << c.at;
        EXPECT_FLOAT_EQ(game.oldBlock().x, c.x);
        EXPECT_NEAR(game.oldBlock().width, c.width, 1e-5f);
        EXPECT_FLOAT_EQ(drop.brokenBlock ? drop.brokenBlock->x : 9, c.cutX);
    }
}

TEST(TowerRules, OnlyLaterBlocksSpeedUpAtTheEdges) {
    engine::Random random;
    GameManager game;
    game.initialize(random);
    // The first block keeps its speed of 2. Dropping it at 0.5 is imperfect and adds 0.2, so the
    // second starts at 2.2 and gains 1 at each turn until 6.2.
    for (float fastest : {2.0f, 6.2f}) {
        advanceFrames(game, 900);
        EXPECT_FLOAT_EQ(game.movement.speed, fastest);
        game.activeBlock.x = 0.5f;
        game.drop(random);
    }
}

TEST(TowerLevels, OneChallengeARunAndFiveALevel) {
    LevelManager levels;
    const auto run = [&](int blocks, int perfect) {
        levels.onGameStartedEvent();
        for (int i = 0; i < blocks; ++i) {
            levels.onScoreEvent();
            if (i < perfect) levels.onPerfectScoreEvent();
        }
        levels.onGameOverEvent();
        return levels.currentChallenge.getDisplayText();
    };
    EXPECT_EQ(run(6, 0), "Place 10 blocks total (6/10)");
    // Four blocks complete the first challenge; the other sixteen and the perfect hits don't carry
    // over into the next one.
    EXPECT_EQ(run(20, 20), "Place 5 perfect blocks total (0/5)");
    // After the perfect challenge is done, a run of 4 blocks counts as a game and one of 3
    // doesn't.
    run(5, 5), run(4, 0), run(3, 0);
    EXPECT_EQ(run(4, 0), "Play 3 games by placing 4 blocks (2/3)");
    run(4, 0), run(4, 0);
    // Two runs of 4 blocks don't add up to 5, as the count starts again with each game.
    EXPECT_EQ(run(4, 0), "Place 5 blocks in 1 game");
    run(5, 0);
    EXPECT_EQ(run(3, 3), "Place 20 blocks total (0/20)");
}

using TowerPlay = Tovani::test::PlayTest;

TEST_F(TowerPlay, TheLadderGoesOnAfterAReplay) {
    open("RezirudErerevMain");
    player.wait(1);
    user().set("CurrentLevelIndex", 1);
    ASSERT_TRUE(player.tap("开始"));
    // Longer than the 0.2 seconds in which taps are ignored, so a tap on the pause button could
    // drop a block if it reached the scene.
    player.wait(0.4);
    player.tapAt(pauseButton);
    ASSERT_TRUE(player.tap("继续"));
    ASSERT_EQ(user().score, 0) << "the pause button drops nothing";
    player.wait(0.3);
    while (the<Shell>().playing()) player.tapAt({540, 440}), player.wait(0.05);
    const int placed = user().score;
    ASSERT_GT(placed, 0);
    ASSERT_LT(placed, 6);
    player.wait(3);
    the<Shell>().replay();
    player.wait(1);
    EXPECT_TRUE(player.sees("LEVEL 2"));
    EXPECT_TRUE(player.sees("PLACE 20 BLOCKS TOTAL (" + std::to_string(placed) + "/20)")) << player.texts();
}

TEST_F(TowerPlay, ARunDoesNotUndoALevelThatTheServerHasToldOfMeanwhile) {
    openAndStart("RezirudErerevMain");
    // Puts the record ahead of the run, so leaving must not write the run's lower rung over it.
    user().set("CurrentLevelIndex", 3);
    the<Shell>().goHome();
    EXPECT_EQ(GameRecord::of(*findByDappid("RezirudErerev")).user().number("CurrentLevelIndex"), 3);
}

TEST_F(TowerPlay, ANewPhoneGoesOnWithTheAccountsChallenge) {
    open("RezirudErerevMain");
    answers();
    user().set("CurrentLevelIndex", 2);
    user().set("CurrentChallengeIndex", 3);
    the<Shell>().record().Register([](const GameUser*) {});
    answers();
    newPhone();
    open("RezirudErerevMain");
    answers();
    player.wait(1);
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.4);
    // Level index 2 makes n = 3, and the fourth challenge asks for 5 * 3 blocks.
    EXPECT_TRUE(player.sees("PLACE 15 BLOCKS IN 1 GAME")) << player.texts();
}

}  // namespace Tovani::Game::Agile::TT
