#include <gtest/gtest.h>

#include "games/agile/eem/rules.h"
#include "platform/gameframework/shell.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::EEM;
using engine::Direction;
using engine::Vec2;

TEST(NestsRules, TheRunnerStaysOnTheNestsHoweverFastTheSwipes) {
    engine::Random random(4);
    Nests nests;
    ASSERT_TRUE(nests.move(Direction::Left));
    for (int i = 0; i < 6; ++i) nests.advance(1 / 60.0f, random);
    EXPECT_EQ(nests.runner(), Vec2(-1, 0));
    EXPECT_FALSE(nests.move(Direction::Left));
    // A second swipe before the first has arrived goes on from where the runner is, to the next nest.
    ASSERT_TRUE(nests.move(Direction::Right));
    nests.advance(0.03f, random);
    ASSERT_TRUE(nests.move(Direction::Right));
    EXPECT_LT(nests.runner().x, 0);
    EXPECT_FALSE(nests.move(Direction::Right));
    nests.advance(0.1f, random);
    EXPECT_EQ(nests.runner(), Vec2(1, 0));
}

TEST(NestsRules, ABurrHitsInItsLaneAndMissesInTheNext) {
    for (float lane : {0.0f, 1.0f}) {
        engine::Random random(1);
        Nests nests;
        nests.roll({-2, lane});
        bool hit = false;
        for (int i = 0; i < 30; ++i) hit |= nests.advance(1 / 60.0f, random).hit;
        EXPECT_EQ(hit, lane == 0);
    }
}

using NestsPlayTest = Tovani::test::PlayTest;

TEST_F(NestsPlayTest, FetchesEggsUntilABurrComesAndReportsTheScore) {
    engine::dice().seed(2);
    open("VovAriVevMain");
    ASSERT_TRUE(player.tap("开始"));
    auto& shell = the<Tovani::Game::Shell>();
    const Vec2 ways[]{{840, 1100}, {540, 1400}, {240, 1100}, {240, 1100}, {540, 800},
                      {540, 800},  {840, 1100}, {840, 1100}, {540, 1400}};
    for (int i = 0; i < 400 && !player.sees("再来一次"); ++i)
        player.drag({{540, 1100}, shell.user().score ? Vec2{540, 1100} : ways[i % 9]}, 0.1);
    ASSERT_TRUE(player.sees("新纪录"));
    player.wait(1);
    auto report = sent("VovAriVevGameOver")["body"];
    EXPECT_GT(report["score"].toInt(), 0);
    EXPECT_EQ(report["best_score"].toInt(), report["score"].toInt());
    ASSERT_TRUE(player.tap("再来一次"));
    EXPECT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
}

TEST_F(NestsPlayTest, AShortFlickLeadsWhereItPoints) {
    open("VovAriVevMain");
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.3);
    player.drag({{540, 1100}, {565, 1104}}, 0.1);
    player.wait(0.2);
    EXPECT_GT(the<look::Friend>().object().position().x, 200);
}
