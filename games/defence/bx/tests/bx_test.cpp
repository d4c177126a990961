/*
 * Checks the rules directly on a GameManager, then the pull and release through the running game.
 * The rule tests drive time themselves with advance, in slices small enough to stop at the moment
 * they look at. Two of them repeat over fixed seeds, so a failure can be played again.
 */
#include <gtest/gtest.h>

#include "games/defence/bx/field.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Defence::BX {

using namespace engine;

TEST(BxRules, FlatAimsAndAimsAtANearWallAreRefused) {
    Random chance;
    GameManager run(chance);
    for (auto [x, degrees, fires] : {std::tuple{0.0f, 10.0f, true},
                                     {0, 9, false},
                                     {0, -90, false},
                                     {2.15f, 80, false},
                                     {2.15f, 100, true},
                                     {-2.15f, 100, false}}) {
        // 2.15 is beyond shooterReach - threshold = 2.0875, where aims towards the near wall are
        // refused.
        run.player.x = x;
        EXPECT_EQ(run.accepts(Vec2{1, 0}.rotated(degrees)), fires) << x << " " << degrees;
    }
}

TEST(BxRules, ARingGivesItsBallInTheNextTurnAndOnlyABrickLoses) {
    Random chance;
    GameManager run(chance);
    run.phase = GameManager::aiming;
    // The first ball takes the ring and brings the brick from 5 to 4. The brick then sinks from
    // row 9 to 10, two balls bring it to 2, and the next move loses. The coin, out of the line of
    // fire, passes row 10 without losing and keeps the brick at index 1.
    run.cells = {{Cell::AddCoin, 0, 10}, {Cell::square, 3, 9, 5}, {Cell::AddBall, 3, 10}};
    for (int left : {4, 2}) {
        ASSERT_TRUE(run.EndFiring({0, 1}));
        while (run.phase == GameManager::volley) run.advance(0.02f);
        EXPECT_EQ(run.cells[1].Count, left);
        EXPECT_EQ(run.lost, left == 2);
        run.advance(0.5f);
    }
    EXPECT_EQ(run.phase, GameManager::over);
    EXPECT_EQ(run.nTurn, 3);
}

TEST(BxRules, AVolleyStrikesWhereItsAimPoints) {
    for (int seed = 1; seed <= 40; ++seed) {
        Random chance(seed);
        GameManager run(chance);
        run.NextTurn();
        run.advance(moveTime);
        const Vec2 aim = Vec2{1, 0}.rotated(chance.range(20.0f, 160.0f)), expected = run.firstTouch(aim);
        ASSERT_TRUE(run.EndFiring(aim));
        do run.advance(stepLength);
        while (run.flying.empty() || distance(run.flying[0].Direction, aim) < 0.001f);
        // A ball turns up to 0.24 before the surface, so it may be that far from the point
        // foretold.
        EXPECT_LT(distance(run.flying[0].at, expected), 1.2f * speed * stepLength) << seed;
    }
}

TEST(BxRules, NoBallEscapesAndEveryVolleyEnds) {
    for (int seed = 1; seed <= 60; ++seed) {
        Random chance(seed);
        GameManager run(chance);
        run.NextTurn();
        while (run.phase != GameManager::over) {
            // Refused outside aiming and for aims at a near wall; the loop then just tries again
            // with another angle.
            run.EndFiring(Vec2{1, 0}.rotated(chance.range(10.0f, 170.0f)));
            run.advance(0.1f);
            // Twice longVolley, which leaves the downward nudges time to bring the last ball home.
            ASSERT_LT(run.sincePhase, 60);
            for (const Ball& ball : run.flying)
                ASSERT_TRUE(std::fabs(ball.at.x) < sideWall + 0.2f && ball.at.y < topWall + 0.2f);
        }
    }
}

class BxPlay : public test::PlayTest {};

TEST_F(BxPlay, OnlyAPullThatIsLetGoInPlayFires) {
    openAndStart("DuvuDMain");
    player.wait(1);
    player.tapAt(player.middle());
    // The finger is still down when the pause comes, so this pull must be dropped and leave the
    // turn open.
    player.startDrag({{540, 900}, {540, 1300}}, 0.6);
    player.wait(0.3);
    the<Shell>().pause();
    player.wait(0.6);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.5);
    EXPECT_EQ(the<Field>().run.phase, GameManager::aiming);
    player.drag({{540, 900}, {540, 1300}});
    player.frame();
    EXPECT_EQ(the<Field>().run.phase, GameManager::volley);
}

}  // namespace Tovani::Game::Defence::BX
