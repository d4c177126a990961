/*
 * Checks the rules on one small board, then every shipped map of each size. The maps must differ,
 * be solvable and have the right counts, and a simulated beginner must get less far in the later
 * half.
 */
#include <gtest/gtest.h>

#include "engine/core/random.h"
#include "games/brain/cn/generator/map_key.h"
#include "games/brain/cn/path_search.h"
#include "games/brain/cn/progress.h"
#include "platform/kit/wave_algorithm.h"

namespace Tovani::Game::Brain::CN {

namespace {

// Row by row: 1 and 3 are neighbours at the top, 2 lies below 3, and 4 is in the last corner. Two
// cells are blocked, so 14 are left to cover.
GamePlaying smallBoard() { return GamePlaying(*ObjectMap::read("1 3 0 0 0 2 0 0 -1 0 0 0 0 0 -1 4 ", 4)); }

/// How much of the board somebody covers who always takes the tightest corner next, and never goes back.
double reachOfABeginner(const ObjectMap& map, Index start, engine::Random& random) {
    GamePlaying game(map);
    const auto exits = [&](Index from) {
        auto cells = WaveAlgorithm::GetAdjacentOnes(game.listScipt, from);
        // What remains is free, though a station among it may still be out of turn.
        std::erase_if(cells, [&](Index cell) { return game.listScipt[cell].state != TableUnit::Free; });
        return cells;
    };
    game.TableUnitPress(start);
    while (!game.isWin() && !game.isStuck()) {
        auto choices = exits(game.listArrayScript.back());
        random.shuffle(choices);
        // The sort is stable, so cells with equally few exits keep their shuffled order and the
        // choice between them stays random.
        std::ranges::stable_sort(choices, {}, [&](Index cell) { return exits(cell).size(); });
        // A station out of turn is refused and the next choice tried. As the game is not stuck,
        // one of them extends the path and the loop ends.
        for (Index cell : choices)
            if (game.TableUnitPress(cell) == GamePlaying::Step::extended) break;
    }
    return static_cast<double>(game.length()) / game.totalBox;
}

}  // namespace

TEST(CnRules, ThePathTakesNumbersInTurnAndShrinksOnlyFromItsEnd) {
    GamePlaying game = smallBoard();
    // Each row gives the cell to press, then the length and prompt expected after it. The rows
    // build on each other, so their order matters.
    const struct {
        Index cell;
        int length;
        const char* prompt;
    } moves[] = {
        {{1, 0}, 0, "Start at number 1"}, {{1, 1}, 0, "Start at number 1"}, {{0, 0}, 1, "Go to number 2"},
        {{0, 1}, 1, "Go to number 2"},  // 3 is not in turn
        {{1, 1}, 1, "Go to number 2"},  // diagonal
        {{1, 0}, 2, "Go to number 2"},    {{2, 0}, 2, "Go to number 2"},    {{1, 1}, 3, "Go to number 3"},
        {{0, 1}, 4, "Go to number 4"},    {{0, 0}, 4, "Go to number 4"},    {{1, 1}, 3, "Go to number 3"},
        {{1, 0}, 2, "Go to number 2"},    {{0, 0}, 1, "Go to number 2"},    {{0, 0}, 1, "Go to number 2"},
    };
    for (const auto& move : moves) {
        game.TableUnitPress(move.cell);
        ASSERT_EQ(game.length(), move.length) << &move - moves;
        EXPECT_EQ(game.prompt(), move.prompt);
    }
}

TEST(CnRules, TheLastNumberIsNoWinAndARestartBuysNoTime) {
    GamePlaying game = smallBoard();
    // Reaches all four numbers in turn but covers only 9 of the 14 cells.
    for (Index cell : {Index{0, 0}, {1, 0}, {1, 1}, {0, 1}, {0, 2}, {0, 3}, {1, 3}, {2, 3}, {3, 3}})
        game.TableUnitPress(cell);
    EXPECT_EQ(game.prompt(), "Must go through all the boxes");
    game.advance(19.9f);
    game.Reset();
    EXPECT_FALSE(game.isGameOver());
    // 19.9 and 0.2 together pass the limit of 20, which they would not if Reset() gave time back.
    game.advance(0.2f);
    EXPECT_TRUE(game.isGameOver());
    EXPECT_EQ(game.TableUnitPress({0, 0}), GamePlaying::Step::none);
}

TEST(CnRules, BrokenMapsAreRefusedAndMissingOnesFallBack) {
    // Size 2 needs four values. These lines are too short, lack the 2, hold a letter, repeat a
    // number or go below -1.
    for (const char* line : {"", "1 2 0 ", "1 3 0 0 ", "1 2 x 0 ", "1 2 2 0 ", "1 2 -5 0 "})
        EXPECT_FALSE(ObjectMap::read(line, 2)) << line;
    EXPECT_EQ(getObjectMap(6, 201)->listMap, getObjectMap(6, 0)->listMap);
}

TEST(CnLevels, AllDifferAreWonAndGrowHarder) {
    for (auto [size, blocked, max] : {std::array{4, 2, 5}, {6, 4, 9}, {8, 7, 11}}) {
        std::set<std::string> known;
        engine::Random random;
        double reach[2] = {};
        for (int level = 0; level <= levelsOfASize; ++level) {
            const ObjectMap map = *getObjectMap(size, level);
            EXPECT_TRUE(known.insert(keyOf(map)).second);
            GamePlaying game(map);
            const auto path = PathSearch(map).solve();
            for (Index cell : path) game.TableUnitPress(cell);
            ASSERT_EQ(game.prompt(), "Done !") << size << " " << level;
            EXPECT_EQ(game.totalBox, size * size - blocked);
            EXPECT_EQ(game.max, max);
            // Levels up to 100 add to the first sum, the rest to the second.
            for (int i = 0; i < 20; ++i) reach[level > 100] += reachOfABeginner(map, path[0], random);
        }
        // The first sum holds 101 levels and the second 100, which alone is a lead of about 1
        // percent. The factor asks for more than that.
        EXPECT_GT(reach[0], reach[1] * 1.03) << size;
    }
}

}  // namespace Tovani::Game::Brain::CN
