/*
 * Checks the hunt's rules without a stage by drawing arcs and stepping a bare Hunt, then plays the
 * real game once to check pausing. The rules tests do not call StartGame, so each begins with just
 * the monsters it places.
 */
#include <gtest/gtest.h>

#include "games/boring/cm/game_manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::CM {

using namespace engine;

namespace {

void drawArc(Hunt& hunt, Vec2 middle, float radius, float degrees) {
    hunt.creator.press();
    // Zero seconds keep lines from ageing while they are drawn; a full circle costs 37 units of
    // rope.
    for (float a = 0; a <= degrees; a += 10) hunt.frame(middle + Vec2{radius, 0}.rotated(a), 0);
    hunt.creator.release();
}

void pass(Hunt& hunt, float seconds) {
    Random chance;
    for (; seconds > 0; seconds -= stepSeconds) hunt.step(chance), hunt.frame({}, stepSeconds);
}

}  // namespace

TEST(CmRules, OnlyATightRingCatches) {
    // At radius 0.7, 330 degrees leave a bridged gap of 0.36, but 200 leave 1.38; a ring of radius
    // 2 lies beyond the rays' 1.5.
    for (auto [radius, degrees, score] :
         {std::tuple{0.5f, 360, 1}, {1.1f, 360, 1}, {0.7f, 330, 1}, {0.7f, 200, 0}, {2, 360, 0}}) {
        Hunt hunt;
        hunt.monsters = {{0, {}}};
        drawArc(hunt, {}, radius, degrees);
        pass(hunt, 2.5f);
        EXPECT_EQ(hunt.score, score) << radius << " " << degrees;
    }
}

TEST(CmRules, TwoCatchesInOneStepPayOneReward) {
    Hunt hunt;
    hunt.monsters = {{0, {-1.5f, 0}}, {1, {1.5f, 0}}};
    for (float x : {-1.5f, 1.5f}) drawArc(hunt, {x, 0}, 0.7f, 360);
    const int rope = hunt.creator.maxPoints;
    // Longer than the 1.9 seconds of rest, shorter than the 4 a line lasts and the 3.2 until a
    // newcomer.
    pass(hunt, 2);
    EXPECT_EQ(hunt.score, 2);
    EXPECT_EQ(hunt.creator.maxPoints, rope + Creator::lineReward);
    EXPECT_NEAR(hunt.timeLeft, Hunt::maxTime - 2 + Hunt::timeReward, 0.05);
}

TEST(CmRules, EachEndHasItsReason) {
    Hunt crowded, late, spent;
    // Five monsters have come by now, the most allowed; the sixth ends the run.
    pass(crowded, 5.5f * Hunt::timeToInstantiateEachEnemy);
    EXPECT_FALSE(crowded.over);
    pass(crowded, Hunt::maxTime);
    EXPECT_EQ(crowded.over, Why::monsters);
    late.timeLeft = 1;
    pass(late, 1.1f);
    EXPECT_EQ(late.over, Why::time);
    spent.creator.maxPoints = 1;
    drawArc(spent, {}, 1, 0);
    EXPECT_EQ(spent.over, Why::rope);
}

TEST(CmRules, LinesExpireOldestFirstAndThenCostNothing) {
    Hunt hunt;
    for (int i = 0; i < 1200; ++i) hunt.creator.press(), hunt.creator.release(), hunt.frame({}, 0);
    EXPECT_EQ(hunt.creator.lines.size(), 3u);
    hunt.creator.DestroyAll();
    hunt.creator.press();
    for (int i = 0; i < 9; ++i) hunt.frame({}, 1);
    // Frames one to five each cost a unit; the fifth brings the clock past 4, and the line
    // expires.
    EXPECT_EQ(hunt.creator.maxPoints, Creator{}.maxPoints - 5);
}

using CmPlay = test::PlayTest;

TEST_F(CmPlay, APauseUsesNoRope) {
    openAndStart("CaptureMonstersMain");
    player.wait(0.5);
    player.touch(player.middle());
    player.wait(0.3);
    player.key("escape");
    const int rope = the<GameManager>().hunt.creator.maxPoints;
    EXPECT_LT(rope, Creator{}.maxPoints);
    player.wait(8);
    EXPECT_EQ(the<GameManager>().hunt.creator.maxPoints, rope);
}

}  // namespace Tovani::Game::Boring::CM
