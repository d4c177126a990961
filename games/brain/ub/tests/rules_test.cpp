/*
 * Checks the parser, the sliding rules and the stars on a small board, and then every level file
 * against its own solution. The board tests share one sample and name its bars by index. The
 * helper slide joins drag and drop, so that one call stands for a finished move.
 */
#include <gtest/gtest.h>

#include "games/brain/ub/generator/naive.h"
#include "games/brain/ub/progress.h"

namespace Tovani::Game::Brain::UB {

namespace {

constexpr const char* sample = "- - - - - -.1 1 - - - 2.0 0 - - - 2.- - - - - 2.3 - - - - -.3 - 4 4 4 -";
// The order is that in which the tokens first appear in `sample`: 1, 2, 0, 3, 4.
enum { crate, post, red, corner, plank };

bool slide(BarRegion& region, int bar, float cells) {
    region.drag(bar, cells);
    return region.drop(bar);
}

}  // namespace

TEST(UbRules, BarsAreReadFromTheTopAndCountedFromTheBottom) {
    const std::vector<BarInfo> bars{{"1", {0, 4}, {2, 1}},
                                    {"2", {5, 2}, {1, 3}},
                                    {"0", {0, 3}, {2, 1}},
                                    {"3", {0, 0}, {1, 2}},
                                    {"4", {2, 0}, {3, 1}}};
    EXPECT_EQ(GetBars(sample), bars);
    // In turn: no red bar, the red bar in the wrong row, a bent bar, and a bar that sticks out of
    // the board.
    for (const char* broken : {"", "- - - -.- - - -.0 0 - -.- - - -", "- - 1 1.0 0 1 -.- - - -.- - - -",
                               "- - - 1 1.0 0 - -.- - - -.- - - -"})
        EXPECT_FALSE(Level::read(engine::Json::Object{{"matrix", "4"}, {"bars", broken}})) << broken;
}

TEST(UbRules, TheRedBarLeavesOnlyToTheRightAndThenAllIsLocked) {
    BarRegion region({6, 2, GetBars(sample)});
    // Half a cell from 0 rounds to 0, so this is no move.
    EXPECT_FALSE(slide(region, red, 0.5f));
    // The pull of 9 is cut to 3, as the post still stands in column 5.
    EXPECT_TRUE(slide(region, red, 9));
    EXPECT_EQ(region.listBars()[red].pos, (Index{3, 3}));
    EXPECT_TRUE(slide(region, post, -2));
    // The way is clear by now, but a move to the left doesn't win.
    EXPECT_TRUE(slide(region, red, -1));
    EXPECT_FALSE(region.isSolved());
    EXPECT_EQ(region.Undo(), red);
    EXPECT_TRUE(slide(region, red, 1));
    EXPECT_TRUE(region.isSolved());
    EXPECT_FALSE(region.Undo());
    EXPECT_FALSE(slide(region, red, 1));
    // Red, post and the last red move count; the one taken back doesn't.
    EXPECT_EQ(region.moveCount(), 3);
}

TEST(UbRules, TwoFingersCannotPushBarsIntoEachOther) {
    BarRegion region({6, 2, GetBars(sample)});
    // Between its cell and the finger the post now holds all of column 5 from 0 to 4. That stops
    // the plank at the bottom, and keeps the exit shut as well.
    region.drag(post, -1.2f);
    EXPECT_FALSE(slide(region, plank, 1));
    EXPECT_FALSE(region.isWayOutClear());
}

TEST(UbRules, StarsGoByTheDesignedMoves) {
    for (auto [move, stars] : {std::pair{12, 3}, {13, 2}, {15, 2}, {16, 1}})
        EXPECT_EQ(starsFor(move, 10), stars) << move;
}

TEST(UbRules, EveryLevelIsWonInItsDesignedMoves) {
    for (int world = 1; world <= Const::WORLDS; ++world)
        for (int number = 1; number <= Const::WORLD_LEVELS; ++number) {
            SCOPED_TRACE(testing::Message() << world << "-" << number);
            const engine::Json node = LoadLevelJson(world, number);
            const Level level = Level::read(node).value();
            BarRegion region(level);
            for (const engine::Json& move : node["solution"].items()) {
                const auto bar =
                    std::ranges::find(region.listBars(), Index{move[0].toInt(), move[1].toInt()}, &Bar::pos);
                ASSERT_NE(bar, region.listBars().end());
                slide(region, static_cast<int>(bar - region.listBars().begin()), move[2].toFloat());
            }
            EXPECT_TRUE(region.isSolved());
            // A solution step that is blocked adds no move, so the count would fall short here.
            EXPECT_EQ(region.moveCount(), level.designMove);
            // Levels 1 and 33 of each world, eight in all, are also solved by search, which shows
            // that the designed count is the one the solver finds.
            if (number % 32 == 1) {
                EXPECT_EQ(solveNaively(level).moves, level.designMove);
            }
        }
}

}  // namespace Tovani::Game::Brain::UB
