#include <gtest/gtest.h>

#include "engine/core/concat.h"
#include "games/brain/cf/rules.h"
#include "platform/gameframework/levels/level_file.h"

using namespace Tovani::Game::Brain::CF;
using Step = GameData::Step;

namespace {

/// 4 × 4, three colours:   C c c C
///                         A a a a
///                         B b B a
///                         A a a a
Level woven() { return {4, {{8, 9, 10, 11, 7, 3, 2, 1, 0}, {4, 5, 6}, {12, 13, 14, 15}}}; }

Step drag(GameData& board, std::initializer_list<int> cells) {
    Step last = board.press(*cells.begin());
    for (int cell : cells) last = board.hover(cell);
    board.release();
    return last;
}

}  // namespace

TEST(CfRules, PathsGrowGiveWayAndWin) {
    GameData board(woven());
    EXPECT_EQ(drag(board, {4, 5, 6}), Step::linked);

    // A longer way for the first colour runs into the second, which keeps its start and lets go of the rest.
    board.press(8);
    EXPECT_EQ(board.hover(9), Step::drawn);
    EXPECT_EQ(board.hover(5), Step::cut);
    EXPECT_EQ(board.path(2), std::vector<int>{4});
    EXPECT_FALSE(board.linked(2));
    EXPECT_EQ(board.hover(5), Step::drawn);
    EXPECT_EQ(board.hover(4), Step::none) << "another colour's dot";
    EXPECT_EQ(board.hover(7), Step::none) << "not beside the head";
    EXPECT_EQ(board.hover(9), Step::shortened);
    EXPECT_EQ(board.colorAt(5), 0);
    board.release();

    EXPECT_EQ(drag(board, {9, 10, 11, 7, 3, 2, 1, 0}), Step::linked) << "goes on from where it was left";
    EXPECT_EQ(drag(board, {6, 5, 4}), Step::linked);
    EXPECT_FALSE(board.isWin());
    EXPECT_EQ(drag(board, {12, 13, 14, 15}), Step::linked);
    EXPECT_TRUE(board.isWin());
    EXPECT_EQ(board.press(8), Step::none);
}

TEST(CfRules, PressingAPathCutsItAndADotStartsAnew) {
    GameData board(woven());
    drag(board, {12, 13, 14, 15});
    EXPECT_EQ(board.press(13), Step::shortened);
    EXPECT_EQ(board.path(3), (std::vector<int>{12, 13}));
    EXPECT_FALSE(board.linked(3));
    board.release();
    board.press(15);
    EXPECT_EQ(board.path(3), std::vector<int>{15});
}

TEST(CfRules, HintsLayOutColoursInOrderAndLockThem) {
    GameData board(woven());
    drag(board, {12, 13, 14, 15});
    board.showTip();
    EXPECT_TRUE(board.linked(1));
    EXPECT_FALSE(board.linked(3)) << "what was drawn is cleared";
    EXPECT_EQ(board.press(9), Step::none);
    board.press(4);
    EXPECT_EQ(board.hover(0), Step::none) << "a locked path doesn't give way";
    board.release();
    board.showTip();
    board.showTip();
    EXPECT_FALSE(board.isWin());
    board.press(12);
    EXPECT_TRUE(board.isWin());
}

TEST(CfRules, BrokenLinesAreRefused) {
    EXPECT_TRUE(Level::read(R"({"r":"5","l":[{"v":[{"x":"0","y":"0"},{"x":"1"}]}]})"));
    for (const char* line :
         {"", "{\"r\":5}", R"({"r":5,"l":[{"v":[{"x":0,"y":0},{"x":2,"y":0}]}]})",
          R"({"r":5,"l":[{"v":[{"x":4,"y":0},{"x":5,"y":0}]}]})",
          R"({"r":5,"l":[{"v":[{"x":0,"y":0},{"x":1,"y":0}]},{"v":[{"x":1,"y":0},{"x":2,"y":0}]}]})"})
        EXPECT_FALSE(Level::read(line)) << line;
}

TEST(CfLevels, AllCanBeWonByTheRules) {
    for (int difficulty = 0; difficulty < 5; ++difficulty) {
        const auto lines = Tovani::Game::levelLines(engine::concat("linkdots/", difficulty));
        ASSERT_EQ(static_cast<int>(lines.size()), totalLevel[difficulty]);
        for (std::size_t i = 0; i < lines.size(); ++i) {
            SCOPED_TRACE(engine::concat("difficulty ", difficulty, ", level ", i + 1));
            const auto level = Level::read(lines[i]);
            ASSERT_TRUE(level);
            GameData board(*level);
            for (const auto& answer : level->dotPoses) {
                board.press(answer.front());
                for (int cell : answer) board.hover(cell);
                board.release();
            }
            ASSERT_TRUE(board.isWin());
        }
    }
}
