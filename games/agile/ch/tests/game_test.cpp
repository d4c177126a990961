/*
 * Tests the maze at two levels. The rules tests drive GameController directly with seeded random
 * numbers, alternating wall() and NextStep as a run does; the last test plays through the shell
 * with taps and looks at the score and the message sent. Where sensible play is needed, greedyWall
 * chooses the cell.
 */
#include <gtest/gtest.h>

#include "games/agile/ch/field.h"
#include "games/agile/ch/tests/greedy_wall.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::CH;

TEST(CatchHexRules, NeighboursAreMutualAndTheBotBeginsInside) {
    GameController board;
    for (int i = 0; i < GameController::size; ++i) {
        EXPECT_FALSE(board[i].forSpawn && board[i].gameOver);
        for (int n : board[i].cells) EXPECT_EQ(std::ranges::count(board[n].cells, i), 1);
    }
}

TEST(CatchHexRules, AGreedyPlayerWinsMoreOftenThanNotButFarFromAlways) {
    constexpr int runs = 80;
    int caught = 0;
    for (int seed = 0; seed < runs; ++seed) {
        engine::Random random(static_cast<uint64_t>(seed));
        // A new board for each seed, as walls on exits would otherwise carry over and help the
        // later runs.
        GameController board;
        board.StartGame(random);
        GameController::Step step{};
        while (step.end == GameController::End::none) {
            ASSERT_TRUE(board.wall(greedyWall(board)));
            step = board.NextStep(random);
        }
        caught += step.end == GameController::End::caught;
    }
    // Of 80 runs, 33 to 63 must end with the bot caught.
    EXPECT_GT(caught, runs * 4 / 10);
    EXPECT_LT(caught, runs * 8 / 10);
}

TEST(CatchHexRules, TheBotTakesTheFirstOfTheShortestWaysAndWallsOnExitsStay) {
    engine::Random random(5);
    GameController board;
    board.StartGame(random);
    const int exit = GameController::gate - 5;  // in the lower row
    ASSERT_TRUE(board.wall(exit));
    EXPECT_FALSE(board.wall(exit));
    EXPECT_FALSE(board.wall(board.bot()));
    auto before = board.weights();
    int nearest = GameController::size, first = -1;
    // Same choice as nearestExit: the lowest index among the nearest exits.
    for (int i = 0; i < GameController::size; ++i)
        if (int d = before[static_cast<size_t>(i)]; board[i].gameOver && d > 0 && d < nearest) nearest = d, first = i;
    // A starting cell is at least three steps from any exit, so this move can't be an escape and
    // the bot is still there for weights().
    auto step = board.NextStep(random);
    EXPECT_EQ(before[static_cast<size_t>(step.to)], 1);
    EXPECT_EQ(board.weights()[static_cast<size_t>(first)], nearest - 1);
    board.StartGame(random);
    EXPECT_EQ(board[exit].state, State::wall);
    int walls = 0;
    for (int i = 0; i < GameController::size; ++i) walls += board[i].state == State::wall;
    // The wall kept on the exit, plus eight new ones, which never fall on exits.
    EXPECT_EQ(walls, 1 + GameController::firstWalls);
}

TEST(CatchHexRules, WallsLeftOnAllExitsDontHandTheBotToChance) {
    engine::Random random(5);
    GameController board;
    // The board is kept for all runs, so walls pile up on the exits until the gate has to serve. A
    // refused wall costs no turn.
    for (int run = 0; run < 2000; ++run) {
        board.StartGame(random);
        while (board.inGame)
            if (board.wall(random.range(0, GameController::gate))) board.NextStep(random);
        ASSERT_TRUE(board.failed) << run;
    }
}

using CatchHexPlayTest = Tovani::test::PlayTest;

TEST_F(CatchHexPlayTest, ALostRunReportsNothingAndAWonOneItsTime) {
    engine::dice().seed(3);
    open("ZizidEzaMain");
    auto& shell = the<Tovani::Game::Shell>();
    ASSERT_TRUE(player.tap("开始"));
    auto press = [&](int cell) {
        // Taps count from the upper left, the scene from its middle with y upwards: (100, 200)
        // becomes (640, 760).
        engine::Vec2 at = Field::placeOf(cell) + the<Field>().object().position().xy();
        player.tapAt({540 + at.x, 960 - at.y});
    };
    press(0);
    // Walls set in plain order from the last cell backwards don't hold the bot, so this run is
    // lost.
    for (int i = GameController::gate - 1; i > 0 && shell.playing(); --i) press(i);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
    EXPECT_EQ(shell.user().score, 0);
    EXPECT_TRUE(shell.user()["failed"].toBool());
    EXPECT_TRUE(sent("ZizidEzaGameOver").isNull());

    // The greedy player may lose, so it gets up to twelve runs. The first one won ends the loop,
    // so its score is also the best.
    for (int run = 0; run < 12 && shell.user().best_score == 0; ++run) {
        ASSERT_TRUE(player.tap("再来一次"));
        player.wait(0.3);
        while (shell.playing()) press(greedyWall(the<Field>().cells()));
        ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
    }
    ASSERT_GT(shell.user().best_score, 0);
    EXPECT_EQ(sent("ZizidEzaGameOver")["body"]["score"].toInt(), shell.user().best_score);
}
