/*
 * Checks the pattern rules by themselves, then the running game through a simulated player. The
 * play tests share one fixture, which seeds the dice, opens the game and taps bricks at their
 * place in the world. One test leaves the stack alone, the other takes its support away until the
 * run ends.
 */
#include <gtest/gtest.h>

#include "engine/core/random.h"
#include "games/eliminate/hexagon/brick.h"
#include "games/eliminate/hexagon/hexagon_player.h"
#include "platform/gameframework/shell.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Eliminate::SH;
using engine::Vec2;

TEST(ShRules, PatternsAreReadIntoBricks) {
    auto bricks = getBricks(brickResources[2]);  // "1 1 1-2 2 2"
    ASSERT_EQ(bricks.size(), 2u);
    // Two full cells and a half one come before it.
    EXPECT_EQ(bricks[1].pos, Vec2(2.5f, 0));
    EXPECT_EQ(outline(bricks[0].listCells), (std::vector<Vec2>{{2.5f, 0}, {2.5f, -1}, {0, -1}, {0, 0}}));

    std::string turned = reverse(brickResources[21]);
    EXPECT_EQ(turned, "4 6 5 5 5.4 4 4 3 3.2 2 1 1 3");
    bricks = getBricks(turned);
    ASSERT_EQ(bricks.size(), 6u);
    // Reading order of the turned pattern is 4, 6, 5, 3, 2, 1.
    EXPECT_EQ(bricks[3].key, '3');
    EXPECT_EQ(bricks[3].pos, Vec2(3, -1));
    EXPECT_EQ(
        outline(bricks[0].listCells, {0.1f, 0.1f, 0.1f, 0.1f}),
        (std::vector<Vec2>{{0.9f, -0.1f}, {0.9f, -1.1f}, {2.9f, -1.1f}, {2.9f, -1.9f}, {0.1f, -1.9f}, {0.1f, -0.1f}}));
}

class ShPlayTest : public Tovani::test::PlayTest {
protected:
    void start(uint64_t seed) {
        // Seeded before the game opens, so that what it draws from these dice while starting is
        // the same each time.
        engine::dice().seed(seed);
        openAndStart("VerOduzavuMain");
        player.wait(1.5);
    }
    std::vector<Brick*> bricks() { return engine::stage().all<Brick>(); }
    void tapBrick(Brick& brick) { player.tapAt(player.inWorld(brick.middle())); }
};

TEST_F(ShPlayTest, TheStackStandsStillByItself) {
    for (uint64_t seed : {1, 2, 3}) {
        start(seed);
        std::vector<Vec2> before;
        for (auto brick : bricks()) before.push_back(brick->middle());
        player.wait(10);
        // Pairs bricks by position in the list, so both calls must return them in the same order.
        size_t i = 0;
        for (auto brick : bricks()) EXPECT_LT(distance(brick->middle(), before[i++]), 0.03f) << seed;
    }
}

TEST_F(ShPlayTest, BreakingTheSupportOnOneSideEndsTheRunAndReportsIt) {
    start(5);
    HexagonPlayer* hexagon = nullptr;
    // The limit of 200 turns, 80 seconds of waiting, stops a run that will not end.
    for (int i = 0; i < 200 && (hexagon = engine::stage().find<HexagonPlayer>()); ++i) {
        Brick* next = nullptr;  // the highest one to the right of the hexagon's middle
        for (auto brick : bricks())
            if (brick->middle().x > hexagon->object().position().x - 0.2f &&
                (!next || brick->middle().y > next->middle().y))
                next = brick;
        // With nothing left on that side it just waits for the hexagon to go.
        if (next) tapBrick(*next);
        player.wait(0.4);
    }
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    player.wait(1);
    auto report = sent("VerOduzavuGameOver");
    EXPECT_GT(report["body"]["score"].toInt(), 0);
}
