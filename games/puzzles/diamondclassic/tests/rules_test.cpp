/*
 * Checks the rules on a bare board that is stepped by hand, and then the shipped levels. Table
 * paints the dealt jewels in a pattern without a move, so that the cells a test picks decide what
 * can match; swaps go through Touch, as the solver's do. The level tests parse maps and have solve
 * play each one.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/assets/assets.h"
#include "games/puzzles/diamondclassic/generator/solver.h"
#include "games/puzzles/diamondclassic/jewel_controller.h"
#include "games/puzzles/diamondclassic/progress.h"

namespace Tovani::Game::DiamondClassic {

namespace {

/// A running board without a move, in colours 1 to 5; `red` cells get colour 0.
struct Table {
    explicit Table(const Run& red = {}, Map map = Map(1), PlayMode mode = PlayMode::classic)
        : board(map, mode, 120, random) {
        // Painted soon after the deal: falling 11 rows at 10 a second takes over a second, so the
        // jewels look for runs in their new colours when they land.
        board.after(Board::dealAt + 0.1f, [this, red] {
            for (auto& jewel : board.jewels) jewel->type = 1 + (jewel->PosMap.x + 2 * jewel->PosMap.y) % 5;
            for (Index cell : red) board.jewelAt(cell)->type = 0;
        });
        wait(5.1f);
    }
    void wait(float seconds) {
        for (int i = 0; i < int(seconds * 60); ++i) board.step();
    }
    void swap(Index a, Index b) {
        Touch::point(board, a, true);
        Touch::point(board, b, true);
        wait(0.1f);
    }
    auto destroyed() const {
        // Destroyed jewels stay in the list for 0.7 s, so the count has to be taken before that.
        return std::ranges::count_if(board.jewels, [](auto& jewel) { return jewel->isDestroy; });
    }
    // Declared before board, which takes it in the constructor: members are set up in this order.
    engine::Random random;
    Board board;
};

}  // namespace

TEST(DiamondRules, WhatASwapClearsAndLeaves) {
    struct Case {
        DiamondClassic::Run red;  // the first is moved down
        int destroyed;
        Index left;
        Power power;
    };
    // A row of three, a mere pair, a row of four, a row of five and a crossing. Four leave the
    // bomb in the run's second cell, (1, 0), although the moved jewel lands on (2, 0). The
    // crossing at (0, 2) joins two runs of three, so four of its five jewels go.
    for (const Case& c : {Case{{{1, 1}, {0, 0}, {2, 0}}, 3, {1, 1}, Power::none},
                          {{{1, 1}, {0, 0}}, 0, {1, 1}, Power::none},
                          {{{2, 1}, {0, 0}, {1, 0}, {3, 0}}, 3, {1, 0}, Power::bomb},
                          {{{2, 1}, {0, 0}, {1, 0}, {3, 0}, {4, 0}}, 4, {2, 0}, Power::colourBomb},
                          {{{0, 3}, {0, 0}, {0, 1}, {1, 2}, {2, 2}}, 4, {0, 2}, Power::colourBomb}}) {
        Table table(c.red);
        table.swap(c.red[0], c.red[0] - Index{0, 1});
        EXPECT_EQ(table.destroyed(), c.destroyed);
        EXPECT_EQ(table.board.jewelAt(c.left)->PowerUp, c.power);
    }
}

TEST(DiamondRules, ALockHoldsItsJewelAndTheCellsBelowEmptyUntilItIsOpened) {
    Map map(1);
    map[{3, 4}] = 24;
    Table table({{3, 4}, {2, 5}, {4, 5}}, map, PlayMode::arcade);
    // A free jewel would complete the row from (2, 5) to (4, 5) here. The swap is tried from
    // either cell.
    table.swap({3, 4}, {3, 5});
    table.swap({3, 5}, {3, 4});
    EXPECT_EQ(table.destroyed(), 0);
    EXPECT_FALSE(table.board.jewelAt({3, 3}));
    // Destroying the jewel beside the lock opens it after 0.2 s, and the column below can then
    // fill.
    JewelController::Destroying(table.board, *table.board.jewelAt({2, 4}));
    table.wait(0.5f);
    EXPECT_EQ((table.board.map[{3, 4}]), 2);
    EXPECT_TRUE(table.board.jewelAt({3, 0}));
    EXPECT_EQ(table.board.CellNotEmpty, 62);
}

TEST(DiamondRules, ASweepHoldsClockAndInputAndNeverRestartsAWonLevel) {
    Table table({}, Map(1), PlayMode::arcade);
    table.board.jewelAt({0, 0})->type = colourBomb;
    const float time = table.board.time;
    table.swap({0, 0}, {1, 0});
    table.wait(1);
    EXPECT_TRUE(table.board.down());
    // Won in the middle of the sweep, which must still give back its input locks without setting
    // the clock going.
    table.board.IsWin = true;
    table.wait(20);
    EXPECT_EQ(table.board.inputLocks, 0);
    EXPECT_EQ(table.board.time, time);
}

TEST(DiamondRules, AColourBombBesideNothingButTheStarIsNoMove) {
    Table table;
    table.board.jewelAt({0, 0})->type = colourBomb;
    table.board.jewelAt({1, 0})->type = starPiece;
    // The search tries the right neighbour first, so the answer (0, 1) shows that the star was
    // passed over.
    EXPECT_EQ(Supporter(table.board).MoveSupportObjects(), (Move{{{0, 0}, {0, 1}}}));
}

TEST(DiamondRules, WithoutAMoveArcadeDealsAgainAndAHopelessBoardIsLost) {
    Table table({}, Map(1), PlayMode::arcade);
    table.wait(2);
    EXPECT_FALSE(table.board.isRun());
    table.wait(3.5f);
    EXPECT_TRUE(table.board.isRun());

    Map tiny;
    // Two cells can't hold a line of three, so every deal fails.
    tiny[{0, 0}] = tiny[{0, 1}] = 1;
    EXPECT_TRUE(Table({}, tiny, PlayMode::arcade).board.IsLose);
}

TEST(DiamondRules, AStarPlacedOnTheLowestCellWins) {
    // With a single row each cell is the lowest of its column, so the star wins wherever it is
    // placed.
    Map row;
    for (int x = 0; x < columns; ++x) row[{x, 8}] = 1;
    Table table({}, row, PlayMode::arcade);
    for (int x = 0; x < columns; ++x) JewelController::Destroying(table.board, *table.board.jewelAt({x, 8}));
    table.wait(1);
    EXPECT_TRUE(table.board.IsWin);
    // Seven jewels in one combo: three at 10, three at 20 and one at 30.
    EXPECT_EQ(table.board.score, 3 * 10 + 3 * 20 + 30);
}

TEST(DiamondLevels, BrokenMapsAreRefused) {
    // A good map's text without its first character, so that each case puts its own value in
    // front.
    const std::string rest = Map(1).text().substr(1);
    EXPECT_TRUE(Map::read("35" + rest));
    for (const char* first : {"", "x", "4", "10", "16", "44"}) EXPECT_FALSE(Map::read(first + rest)) << first;
}

TEST(DiamondLevels, AllDifferAndAreWonInTimeByFollowingTheHint) {
    const auto shipped = ProgressSerializer::read(*engine::readTextAsset("WorldData"));
    ASSERT_TRUE(shipped);
    std::set<std::string> known;
    for (const Player& entry : shipped->Maps) {
        const auto map = CellScript::mapReader(entry.Name);
        ASSERT_TRUE(map && known.insert(map->text()).second) << entry.Name;
        // The deals depend on the seed, so one win in eight tries is enough. Reaching 9 means that
        // all eight failed within the level's time.
        int seed = 1;
        while (seed < 9 && !solve(*map, levelTime(entry.Level), seed)) ++seed;
        EXPECT_LT(seed, 9) << entry.Name;
    }
}

}  // namespace Tovani::Game::DiamondClassic
