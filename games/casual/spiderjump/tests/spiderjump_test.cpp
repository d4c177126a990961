/*
 * Checks the rules of scoring and block recycling on their own, then plays the real scene through
 * a virtual player. The played tests share start(), which opens the game, presses the start button
 * and waits a second before handing over the scene.
 */
#include <gtest/gtest.h>

#include "platform/kit/swing/swing_scene.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game;

TEST(SpiderJumpRules, TheScoreIsWholeTensAndMayFall) {
    // Tens are cut towards zero, so -9.9 gives 0 and -15.2 gives -1. The old score of 3 and the
    // height of 40 must not matter.
    for (auto [x, score] : {std::pair{9.99f, 0}, {10, 1}, {57.9f, 5}, {-9.9f, 0}, {-15.2f, -1}})
        EXPECT_EQ(InGameScore(ScoreType::XPosition, {x, 40}, 3), score) << x;
}

TEST(SpiderJumpRules, TheHindmostBlockGoesAheadOneAFrame) {
    Pooling ring(PoolingDirection::Horizontal, 5, 10);
    EXPECT_FALSE(ring.follow({30, 99}));
    // One call moves one block by the whole ring of 5 * 10: block 0 goes from 0 to 50 while block
    // 1 waits at 10. Five more calls bring block 0 round again, to 100.
    EXPECT_TRUE(ring.follow({200, 0}));
    EXPECT_EQ(ring.obstacles[0].x, 50);
    EXPECT_EQ(ring.obstacles[1].x, 10);
    for (int i = 0; i < 5; ++i) ring.follow({200, 0});
    EXPECT_EQ(ring.obstacles[0].x, 100);
    // Going back must not bring blocks back.
    EXPECT_FALSE(ring.follow({0, 0}));
}

class SpiderJumpPlay : public Tovani::test::PlayTest {
protected:
    SwingScene& start() {
        open("SpiderJumpMain");
        EXPECT_TRUE(player.tap("开始"));
        player.wait(1);
        return the<SwingScene>();
    }
};

TEST_F(SpiderJumpPlay, ItHangsUntilTheFirstPressAndAPauseLeavesNoRopeBehind) {
    auto& scene = start();
    player.hold(pauseButton, 0.2);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.5);
    // The press on the continue button must not count as the first press of the run.
    EXPECT_EQ(scene.place(), engine::Vec2());
    player.touch({540, 1500});
    player.wait(0.4);
    EXPECT_TRUE(scene.rope().holding());
    EXPECT_GT(scene.place().x, 0.5f);
    player.key("escape");
    const engine::Vec2 paused = scene.place();
    // The finger leaves while the game is paused, so the rope has to be gone on return, and the
    // scene hangs still until the next press.
    player.lift();
    player.wait(0.5);
    ASSERT_TRUE(player.tap("继续"));
    EXPECT_FALSE(scene.rope().holding());
    player.wait(2);
    EXPECT_EQ(scene.place(), paused);
    player.tapAt({540, 1500});
    EXPECT_GT(scene.velocity().x, 2);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }, 6));
    EXPECT_EQ(scene.shell.user().play, 1);
}

TEST_F(SpiderJumpPlay, NoBlindRhythmWinsTheFruit) {
    for (double hold : {0.1, 0.3, 0.5, 0.7, 1.0})
        for (double rest : {0.1, 0.3, 0.5}) {
            Shell& shell = start().shell;
            while (shell.playing() && shell.user().score < 60) player.hold({540, 1850}, hold), player.wait(rest);
            player.wait(2);
            EXPECT_LT(shell.user().score, shell.spec.farm.target) << hold << " " << rest;
        }
}
