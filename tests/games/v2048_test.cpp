/*
 * Checks the rules of the board without any scene: lines from a table are pushed as row and as
 * column, and a full board shows when a run ends and where the last tile can go.
 */
#include <gtest/gtest.h>

#include "games/eliminate/v2048/rules.h"

using namespace Tovani::Game::Eliminate::V2048;

TEST(V2048Rules, LinesSlideAndEachTileMergesOnce) {
    struct Case {
        std::array<int, 4> before;
        MoveDirection direction;
        std::array<int, 4> after;
        int gained;
    };
    // gained is the sum of the merged tiles: 4 4 8 8 gives 8 + 16 = 24. Merging starts at the side
    // pushed to, so 2 2 2 0 to the right leaves the 2 on the left. A merged tile rests: 2 2 2 2
    // gives 4 4, not 8.
    const Case cases[]{
        {{2, 2, 2, 2}, MoveDirection::Left, {4, 4, 0, 0}, 8},   {{2, 2, 4, 0}, MoveDirection::Left, {4, 4, 0, 0}, 4},
        {{4, 4, 8, 8}, MoveDirection::Right, {0, 0, 8, 16}, 24}, {{2, 0, 0, 2}, MoveDirection::Left, {4, 0, 0, 0}, 4},
        {{2, 2, 2, 0}, MoveDirection::Right, {0, 0, 2, 4}, 4},   {{2, 4, 2, 4}, MoveDirection::Left, {2, 4, 2, 4}, 0},
    };
    for (auto& c : cases) {
        // The same line as a row, and as a column (left is up, right is down).
        Board::Cells row{}, column{};
        // Fills the second row, cells 4 to 7, and the second column, cells 1, 5, 9 and 13; the
        // rest stays empty.
        for (size_t i = 0; i < 4; ++i) row[4 + i] = column[i * 4 + 1] = c.before[i];
        Board across(row), down(column);
        EXPECT_EQ(across.push(c.direction).gained, c.gained);
        EXPECT_EQ(down.push(c.direction == MoveDirection::Left ? MoveDirection::Up : MoveDirection::Down).gained, c.gained);
        for (int i = 0; i < 4; ++i) {
            EXPECT_EQ(across[4 + i], c.after[static_cast<size_t>(i)]);
            EXPECT_EQ(down[i * 4 + 1], c.after[static_cast<size_t>(i)]);
        }
    }
}

TEST(V2048Rules, ARunEndsOnlyWhenFullWithoutEqualNeighbours) {
    Board::Cells stuck{2, 4, 2, 4, 4, 2, 4, 2, 2, 4, 2, 4, 4, 2, 4, 2};
    EXPECT_FALSE(Board(stuck).canMove());
    // Now equal to both its neighbours, cells 11 and 14.
    stuck[15] = 4;
    EXPECT_TRUE(Board(stuck).canMove());
    stuck[15] = 0;
    EXPECT_TRUE(Board(stuck).canMove());
    engine::Random random(7);
    Board full(stuck);
    // Cell 15 is the only empty one, so the seed doesn't matter; the second call finds no room.
    EXPECT_EQ(full.generate(random), 15);
    EXPECT_FALSE(full.generate(random));
}
