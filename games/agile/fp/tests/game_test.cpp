/*
 * Checks the rules on their own first, then plays the real scene by touch. The first played test
 * reads the board from where the drawers stand, gets its moves from solution() and drags them one
 * by one. Both played tests pause for 20 s, which the time on show leaves out in a plain run and
 * includes in a run for a product.
 */
#include <gtest/gtest.h>

#include "games/agile/fp/cabinet.h"
#include "games/agile/fp/color_util.h"
#include "games/agile/fp/tests/solution.h"
#include "games/agile/fp/top_scores.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::FP;

TEST(FifteenRules, EveryShuffledBoardCanBeSolved) {
    // The fixed seed gives the same twenty boards each time, so a failure can be repeated.
    engine::Random random(9);
    for (int i = 0; i < 20; ++i) {
        GameManager board;
        board.MatrixRand(random);
        EXPECT_EQ(board[15], 0);
        for (int cell : solution(board)) ASSERT_TRUE(board.move(cell));
        EXPECT_TRUE(board.IsGameOver());
    }
}

TEST(FifteenRules, AColourComesBackWithItsHue) {
    for (float hue : {0.05f, 0.3f, 0.6f, 0.95f}) {
        const ColorUtil back = ColorUtil::RGB2HSB(ColorUtil{hue, 0.5f, 0.8f}.ToColor());
        EXPECT_LT(distance(engine::Vec3{back.h, back.s, back.b}, {hue, 0.5f, 0.8f}), 1e-4) << back.ToString();
    }
}

using FifteenPlayTest = Tovani::test::PlayTest;

TEST_F(FifteenPlayTest, SolvedByTouchItReportsTheTimeOfPlay) {
    engine::dice().seed(11);
    openAndStart("FifteenPuzzleMain");
    player.wait(0.4);
    // A cell with no drawer within 1 unit keeps its 0, the gap. A drawer still sliding would leave
    // a second 0, hence the waits before a reading.
    auto shown = [&] {
        GameManager::Cells cells{};
        for (obj_tile* drawer : engine::stage().all<obj_tile>())
            for (int cell = 0; cell < GameManager::size; ++cell)
                if (distance(drawer->object().position().xy(), Cabinet::placeOf(cell)) < 1)
                    cells[static_cast<size_t>(cell)] = drawer->num;
        return GameManager(cells);
    };
    // Touches count from the upper left of a 1080 by 1920 screen with y downwards: a place at
    // (100, 200) from the middle becomes (640, 760).
    auto onScreen = [&](int cell) {
        engine::Vec2 at = Cabinet::placeOf(cell) + the<Cabinet>().object().position().xy();
        return engine::Vec2{540 + at.x, 960 - at.y};
    };
    GameManager board = shown();
    auto moves = solution(board);
    ASSERT_FALSE(moves.empty());

    // Let go half way, a drawer returns.
    engine::Vec2 from = onScreen(moves[0]), to = onScreen(*board.GetTransform(moves[0]));
    player.drag({from, mix(from, to, 0.5f)}, 0.1);
    player.wait(0.2);
    EXPECT_EQ(shown().all(), board.all());

    // The clock on show counts no pause, just as the result doesn't.
    ASSERT_TRUE(player.key("escape"));
    player.wait(20);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.4);
    EXPECT_LT(std::stod(*the<Cabinet>().readings().score), 5);

    // Let go at 0.8 of the way, a drawer moves on instead of returning. The local board follows
    // each move so that GetTransform finds the next gap.
    for (int cell : moves) {
        player.drag({onScreen(cell), mix(onScreen(cell), onScreen(*board.GetTransform(cell)), 0.8f)}, 0.05);
        board.move(cell);
    }
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    auto report = sent("FifteenPuzzleGameOver")["body"];
    EXPECT_GT(report["used_time"].toDouble(), 0.05 * static_cast<double>(moves.size()));
    ASSERT_EQ(topScores().size(), 1u);
    EXPECT_EQ(topScores()[0].steps, static_cast<int>(moves.size()));
}

TEST_F(FifteenPlayTest, ARunForAProductShowsTheTimeThatDecidesItPausesIncluded) {
    playForProduct("FifteenPuzzleMain", 600'000, false);
    openAndStart("FifteenPuzzleMain");
    player.wait(0.4);
    ASSERT_TRUE(player.key("escape"));
    player.wait(20);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.4);
    EXPECT_GT(std::stod(*the<Cabinet>().readings().score), 20);
}
