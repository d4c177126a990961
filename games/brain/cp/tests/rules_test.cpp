/*
 * Checks the rules without any scene: small boards written as text pin down how water flows, when
 * a tap counts and which texts are refused, and then each shipped level is won by its own angles.
 * Plumber solves the same levels blindly, and the number of tiles it tries stands for their
 * difficulty.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "games/brain/cp/generator/board_key.h"
#include "games/brain/cp/progress.h"

namespace Tovani::Game::Brain::CP {

namespace {

// One advance of 0.11 s covers 99 degrees at 900 a second, more than the quarter turn, so the
// board is at rest again for the next tap.
void tap(GameManager& game, Index cell) {
    game.press(cell);
    game.release(cell);
    game.advance(0.11f);
}

/// Follows the water and tries each way that the next tile can lie, until it comes to one goal.
struct Plumber {
    const GameManager& game;
    Index goal;
    CellGrid<char> laid{game.graph.width(), game.graph.height()};
    int tries = 0;

    bool lay(Index from, int direction) {
        const auto cell = game.getNextNode(from, direction);
        if (!cell || laid[*cell]) return false;
        ++tries;
        const Node& node = game.graph[*cell];
        // The mark keeps the search from running in a ring, and is taken back below when no way of
        // laying the tile leads on.
        laid[*cell] = true;
        for (int turns = 0; turns < (node.isFixed ? 1 : 4); ++turns) {
            const Openings way = turnedClockwise(node.openings(), turns);
            // A straight pipe looks the same after two turns, so its other two ways needn't be
            // tried.
            if (turns > 0 && way == node.openings()) break;
            if (!opensTo(way, oppositeSide(direction))) continue;
            if (cell == goal) return true;
            for (int side : node.connections)
                if (lay(*cell, (side + turns) % 4)) return true;
        }
        laid[*cell] = false;
        return false;
    }
};

}  // namespace

TEST(CpRules, WaterNeedsFacingOpeningsAndLeavesByTheStartsFirstOnly) {
    const struct {
        const char* board;
        bool won;
    } cases[] = {
        {"3 1 SF0@0 02@0 GF2@0", true},
        {"3 1 SF0@0 12@0 GF2@0", false},
        {"3 1 SF0@0 . GF2@0", false},
        {"3 1 SF20@0 02@0 GF2@0", false},
        {"3 1 SF0@0 GF02@0 GF2@0", true},                 // through a goal
        {"3 2 SF0@0 012@0 12@0 GF3@0 03@0 23@0", false},  // a ring
    };
    for (const auto& [board, won] : cases) {
        GameManager game(*readBoard(board));
        EXPECT_FALSE(game.levelCompleted);
        // The start is fixed: the tap turns nothing, but its move still ends in a new trace of the
        // water.
        tap(game, {0, 0});
        EXPECT_EQ(game.levelCompleted, won) << board;
    }
}

TEST(CpRules, ATurnNeedsPressAndReleaseOnOneTileAndABoardAtRest) {
    GameManager game(*readBoard("4 1 SF0@0 13@0 13@0 GF2@0"));
    game.press(Index{1, 0});
    EXPECT_FALSE(game.release(Index{2, 0}));
    game.press(Index{1, 0});
    EXPECT_TRUE(game.release(Index{1, 0}));
    // Tile 1 is still turning, so this tap is lost, but its advance lets that turn finish. The
    // next tap wins, and the one after must not undo the win.
    tap(game, {2, 0});
    EXPECT_TRUE((game.graph[{1, 0}].connected));
    EXPECT_FALSE(game.levelCompleted);
    tap(game, {2, 0});
    tap(game, {2, 0});
    EXPECT_TRUE(game.levelCompleted);
}

TEST(CpRules, BrokenBoardsAreRefused) {
    for (const char* text :
         {"", "2 1 SF0@0", "2 1 0@0 G2@0", "2 1 S@0 G2@0", "2 1 S4@0 G2@0", "2 1 S0@45 G2@0", "-1 4"})
        EXPECT_FALSE(readBoard(text)) << text;
}

TEST(CpLevels, AllDifferAreWonAndGrowHarder) {
    std::set<std::string> known;
    for (int pack = 1; pack <= StandartMode_maxPacks; ++pack) {
        double effort[2] = {};
        for (int level = 1; level <= StandartMode_maxLevels; ++level) {
            GameManager game(loadBoard(pack, level).value());
            EXPECT_TRUE(known.insert(keyOf(game.graph)).second);
            for (Index goal : game.goalNodes) {
                Plumber plumber{game, goal};
                EXPECT_TRUE(plumber.lay(game.startNode, game.graph[game.startNode].connections[0]));
                // Logarithms keep one huge level from outweighing the other nineteen of its half.
                effort[level > 20] += std::log(plumber.tries);
            }

            tap(game, game.startNode);
            EXPECT_FALSE(game.levelCompleted);
            for (Index cell : game.graph.cells())
                for (int turns = game.graph[cell].angle / 90; turns > 0; --turns) tap(game, cell);
            EXPECT_TRUE(game.levelCompleted) << pack << " " << level;
        }
        EXPECT_GT(effort[1], effort[0]) << pack;
    }
}

}  // namespace Tovani::Game::Brain::CP
