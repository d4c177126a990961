/*
 * Checks the rules without a scene: aiming and shooting, the order of stops on a path, and that
 * each level can be solved by its stored shot.
 */
#include <gtest/gtest.h>

#include "games/brain/ms/generator/trial.h"

namespace Tovani::Game::Brain::MS {

TEST(MsRules, OnlyTheTouchAreaStartsAShotAndItsEdgeHoldsThePull) {
    GameManager game = gameOf({.Ground = -6, .touchArea = {-3, -1, 2, 2}, .box = {{3, -6}}}, 1);
    game.press({2, 2});
    game.release();
    game.press({-2, 0});
    game.cancel();
    game.release();
    EXPECT_EQ(game.shootTotal, 0);

    game.press({-2, 0});
    game.hold({-4, -1});
    // The area spans x from -3 to -1. The pull from (-2, 0) to (-4, -1) crosses its edge halfway,
    // hence (-3, -0.5).
    EXPECT_EQ(game.endTouch, Vec2(-3, -0.5f));
    const Vec2 lastDot = game.UpdateParticle().back();
    game.release();
    EXPECT_EQ(game.shootTotal, 1);
    while (game.sphere.position.x < lastDot.x) game.tick();
    EXPECT_LT(distance(game.sphere.position, lastDot), 0.12f) << "the ball follows its preview";
}

TEST(MsRules, PathsGoBackAndForthOrRound) {
    for (const auto& [loop, wanted] : {std::pair{false, "12321012"}, {true, "12301230"}}) {
        FindPath path{std::vector<Vec2>(4), loop};
        std::string visited;
        // Each result is fed back in as the next index, so the string lists the stops after 0.
        for (int index = 0; visited.size() < 8;) visited += engine::concat(index = path.after(index));
        EXPECT_EQ(visited, wanted);
    }
    FindPath shared{std::vector<Vec2>(4), true};
    shared.after(3);
    EXPECT_GE(shared.after(1), 0) << "a second platform stays on the path";
}

TEST(MsLevels, AllHaveAShotWithRoomForAThumb) {
    for (int level = 1; level <= levelCount; ++level) {
        const LevelMap map = LevelMap::load(level).value();
        EXPECT_TRUE(forgives(gameOf(map, level), map.solution)) << level;
    }
    // Broken text has to give an empty result, not a half-read map.
    EXPECT_FALSE(LevelMap::read("{"));
}

}  // namespace Tovani::Game::Brain::MS
