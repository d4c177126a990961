/*
 * Checks the sliding rules on small hand-made boards and on the stored levels. Most moves go
 * through a helper that begins and completes a slide at once, while the first test leaves one open
 * to see what it blocks. The stored levels are replayed from their solutions, and a solver then
 * confirms on a sample that no shorter solution exists.
 */
#include <gtest/gtest.h>

#include "games/brain/urb/generator/naive.h"
#include "games/brain/urb/prefs.h"

namespace Tovani::Game::Brain::URB {

namespace {

using enum Tile::Type;
using enum Tile::Path;
constexpr Index up{0, 1}, down{0, -1}, left{-1, 0}, right{1, 0};

// Start, a gap and the goal in the lowest row; the pipe that fits lies over the gap, a spare one beside it.
Level gapLevel(int targetMove = 1) {
    return {.size = 3,
            .targetMove = targetMove,
            .maps = {{Start, {Right}}, {}, {Goal, {Left}}, {}, {Normal, {Left, Right}}, {}, {Normal, {Up, Down}}},
            .hintPath = {}};
}
// Tile numbers count only the filled cells of maps: Start is 0, Goal 1, then these two.
constexpr int fitting = 2, spare = 3;

bool slide(Board& board, int tile, Index direction) {
    if (!board.beginSlide(tile, direction)) return false;
    board.OnMoveTileComplete(tile);
    return true;
}

}  // namespace

// Two slides, one undone, then two more make the 3 moves expected at the end.
TEST(UrbRules, ASlideUnderWayHoldsItsCellAgainstOtherSlidesAndTheHistory) {
    Board board(gapLevel());
    ASSERT_TRUE(slide(board, spare, right));
    ASSERT_TRUE(slide(board, spare, left));
    ASSERT_TRUE(board.UndoMove());
    ASSERT_TRUE(slide(board, fitting, left));
    EXPECT_FALSE(board.canRedo());
    // The undo has put spare back at (1, 2), so its first cell (0, 2) is empty and fitting may
    // enter it from (0, 1).
    ASSERT_TRUE(board.beginSlide(fitting, up));
    EXPECT_FALSE(board.CanMove(spare, left));
    EXPECT_FALSE(board.UndoMove());
    board.OnMoveTileComplete(fitting);
    EXPECT_EQ(board.currentMove(), 3);
    EXPECT_FALSE(board.CanMove(board.startTile(), up));
}

// The four Fixed pieces form a ring. Start and the ring make 5 tiles, each counted once, and the
// goal is not among them.
TEST(UrbRules, APathThatRunsInACircleIsNotJoined) {
    const Board board({.size = 3,
                       .maps = {{Start, {Right}},
                                {Fixed, {Left, Up, Right}},
                                {Fixed, {Left, Up}},
                                {Goal, {Up}},
                                {Fixed, {Right, Down}},
                                {Fixed, {Down, Left}}},
                       .hintPath = {}});
    EXPECT_EQ(board.pathTiles().size(), 5u);
}

// Target divided by moves decides: 8/10 and 3/4 still give two stars, 8/11 (about 0.73) only one,
// and a target of 0 gives one.
TEST(UrbRules, ClassicStarsGoByTheShareOfTheTarget) {
    for (auto [target, moves, stars] : {std::array{8, 8, 3}, {8, 10, 2}, {8, 11, 1}, {3, 4, 2}, {0, 1, 1}}) {
        Board board(gapLevel(target));
        // Moves are used up by sending spare to and fro; the last one drops fitting into the gap
        // and wins.
        for (int i = 1; i < moves; ++i) slide(board, spare, i % 2 ? right : left);
        slide(board, fitting, down);
        EXPECT_TRUE(board.isComplete());
        EXPECT_EQ(board.stars(), stars) << moves << " for " << target;
    }
}

TEST(UrbRules, EveryLevelIsWonWithThreeStarsAlongItsHint) {
    for (const char* mode : {"Classic", "Star"})
        for (int i = 0; i < Const::NUMWORLD * Const::NUMLEVEL; ++i) {
            SCOPED_TRACE(testing::Message() << mode << " " << i);
            const engine::Json node = levelRecord({mode, i / Const::NUMLEVEL, i % Const::NUMLEVEL});
            const Level level = Level::read(node).value();
            EXPECT_EQ(level.mode == Level::LevelMode::Star, mode[0] == 'S');
            Board board(level);
            // A level must not be solved before its first move.
            EXPECT_NE(board.pathTiles().back(), board.goalTile());
            for (const engine::Json& move : node["solution"].items())
                ASSERT_TRUE(slide(board, board.GetTile({move[0].toInt(), move[1].toInt()}).value(),
                                  aboveBelowLeftRight[move[2].toInt()]));
            EXPECT_TRUE(board.isComplete());
            EXPECT_EQ(board.stars(), 3);
            // Star levels carry a target of 0, Classic ones exactly the length of their stored
            // solution.
            EXPECT_EQ(level.targetMove, mode[0] == 'S' ? 0 : board.currentMove());
            std::vector<Index> path;
            for (int tile : board.pathTiles()) path.push_back(board.tiles()[tile].position);
            EXPECT_EQ(path, level.hintPath);
        }
}

TEST(UrbRules, NoShorterWayBeatsATargetThatTheStoredSolutionMeets) {
    const Level small = GetLevel({"Classic", 0, 10}).value();
    EXPECT_EQ(solveNaively(small, INT_MAX, small.targetMove).moves, small.targetMove);
    for (int i = 0; i < Const::NUMWORLD * Const::NUMLEVEL; i += 40) {
        const Level level = GetLevel({"Classic", i / Const::NUMLEVEL, i % Const::NUMLEVEL}).value();
        // A target of 1 has no shorter limit worth trying, since one less is 0 moves.
        if (level.targetMove > 1) {
            EXPECT_EQ(solveNaively(level, INT_MAX, level.targetMove - 1).moves, std::nullopt) << i;
        }
    }
}

}  // namespace Tovani::Game::Brain::URB
