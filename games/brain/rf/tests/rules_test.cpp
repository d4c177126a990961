/*
 * Plays one hand-built level by pressing, throwing and ticking the game itself, with no scene
 * around it, then reads the shipped levels and expects their hints to win.
 */
#include <gtest/gtest.h>

#include "games/brain/rf/generator/trial.h"
#include "platform/gameframework/levels/level_file.h"

namespace Tovani::Game::Brain::RF {

TEST(RfRules, TheBallIsMirroredAndAThrowThatFallsShortBringsTheFiguresBack) {
    GameManager game(Level{{{{RoundShape::bar, {3, 0.3f}, {0, 2}}}, {{RoundShape::disc, {1, 1}, {-2, -3}}}}});
    EXPECT_FALSE(game.Press({0, 2})) << "on a figure";
    ASSERT_TRUE(game.Press({-1, 0}));
    EXPECT_FALSE(game.Throw({-1, 0.1f})) << "on the ball";
    ASSERT_TRUE(game.Throw(Vec2{-1, 0} + Vec2{0, 1}.rotated(-30)));
    while (!game.ball.IsReflected) game.tick();
    // Straight up is 90 degrees and turned by -30 it is 60; the level bar flips the vertical part,
    // which gives -60.
    EXPECT_NEAR(angleOf(game.ball.direction), -60, 0.01);
    EXPECT_TRUE(game.obstacles.currentLevel.Figures[0].isTrigger);
    while (game.ball.CanMove) game.tick();
    EXPECT_FALSE(game.obstacles.currentLevel.Figures[0].isTrigger);
    EXPECT_FALSE(game.Throw({})) << "once a press";
    // The first throw has hit the bar and this one aims at the disc, so the two hits must not make
    // a win.
    EXPECT_FALSE(wins(game, {-2, -1}, {-2, -3})) << "hits of two throws don't add up";
}

TEST(RfLevels, AllAreWonByTheirHintWithRoomForAThumb) {
    const auto lines = levelLines("Levels");
    ASSERT_EQ(std::ssize(lines), levelCount);
    for (const auto& line : lines) EXPECT_TRUE(forgives(Level::read(line).value(), 2)) << line;
    for (const char* broken : {"", "{}", R"({"figures":[{"shape":[9,[1,1],[0,0],0]}]})"})
        EXPECT_FALSE(Level::read(broken));
}

}  // namespace Tovani::Game::Brain::RF
