/*
 * Tests the rules on a bare GameController, stepped by hand with a fixed seed, and then the whole
 * game through a simulated player who swipes and reads the screen. The rule tests depend on exact
 * step lengths, since positions are compared after a given time. The play tests go from the
 * opening to the report that is sent at the end of a run.
 */
#include <gtest/gtest.h>

#include "games/agile/eem/field.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::EEM;
using engine::Direction;
using engine::Vec2;

// A swipe towards the edge is refused once the runner stands at -1. On the way back the second
// swipe is accepted while x is still negative. The runner then heads for 1, the last nest of the
// row, so a third is refused.
TEST(EatEggsRules, TheRunnerStaysOnTheNestsHoweverFastTheSwipes) {
    engine::Random random(4);
    GameController controller;
    ASSERT_TRUE(controller.move(Direction::Left));
    Tovani::Game::advanceFrames(controller, 6, random);
    EXPECT_EQ(controller.player(), Vec2(-1, 0));
    EXPECT_FALSE(controller.move(Direction::Left));
    // A second swipe before the first has arrived goes on from where the runner is, to the next nest.
    ASSERT_TRUE(controller.move(Direction::Right));
    controller.advance(0.03f, random);
    ASSERT_TRUE(controller.move(Direction::Right));
    EXPECT_LT(controller.player().x, 0);
    EXPECT_FALSE(controller.move(Direction::Right));
    controller.advance(0.1f, random);
    EXPECT_EQ(controller.player(), Vec2(1, 0));
}

TEST(EatEggsRules, ABurrHitsInItsLaneAndMissesInTheNext) {
    // The runner stays at the origin, so a burr in lane 0 meets it and one in lane 1 flies past,
    // one unit off.
    for (float lane : {0.0f, 1.0f}) {
        engine::Random random(1);
        GameController controller;
        controller.SpawnBlack({-2, lane});
        bool hit = false;
        for (int i = 0; i < 30; ++i) hit |= controller.advance(1 / 60.0f, random).hit;
        EXPECT_EQ(hit, lane == 0);
    }
}

using EatEggsPlayTest = Tovani::test::PlayTest;

TEST_F(EatEggsPlayTest, FetchesEggsUntilABurrComesAndReportsTheScore) {
    // The dice are seeded before the game opens, so that whatever the opening draws is fixed too.
    engine::dice().seed(2);
    openAndStart("VovAriVevMain");
    auto& shell = the<Tovani::Game::Shell>();
    const auto& run = the<Field>().run();
    ASSERT_TRUE(player.waitFor([&] { return run.dotPoint().has_value(); }));
    // Four swipes suffice on a grid from -1 to 1: opposite corners are two steps apart on each
    // axis.
    for (int i = 0; i < 4 && shell.user().score == 0; ++i) {
        player.swipe(engine::straightOf(*run.dotPoint() - run.player()));
        player.wait(0.15);
    }
    // From here nobody steers, so that a burr ends the run.
    player.waitFor([&] { return player.sees("再来一次"); }, 60);
    ASSERT_TRUE(player.sees("新纪录"));
    player.wait(1);
    auto report = sent("VovAriVevGameOver")["body"];
    EXPECT_GT(report["score"].toInt(), 0);
    EXPECT_EQ(report["best_score"].toInt(), report["score"].toInt());
    ASSERT_TRUE(player.tap("再来一次"));
    EXPECT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
}

TEST_F(EatEggsPlayTest, AShortFlickLeadsWhereItPoints) {
    openAndStart("VovAriVevMain");
    player.wait(0.3);
    // Only 25 across and 4 along the other axis, yet it has to count as a swipe to the right.
    player.drag({{540, 1100}, {565, 1104}}, 0.1);
    player.wait(0.2);
    EXPECT_GT(the<look::Friend>().object().position().x, 200);
}
