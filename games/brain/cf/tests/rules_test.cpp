/*
 * Checks the rules of linking without any screen, by pressing and hovering on cells of a small
 * woven board, and then replays the answers of every level file. A TouchDots is made afresh for
 * each cell, so whatever lasts between touches, such as the colour being drawn and its head, has
 * to live in GameData.
 */
#include <gtest/gtest.h>

#include "engine/core/concat.h"
#include "games/brain/cf/rules.h"
#include "platform/gameframework/levels/level_file.h"

using namespace Tovani::Game::Brain::CF;
using Step = TouchDots::Step;

namespace {

/// 4 × 4, three colours:   C c c C
///                         A a a a
///                         B b B a
///                         A a a a
Level woven() { return {4, {{8, 9, 10, 11, 7, 3, 2, 1, 0}, {4, 5, 6}, {12, 13, 14, 15}}}; }

// Presses the first cell, hovers over all of them, the first included, and lets go. It returns the
// last step alone, and the list must not be empty.
Step drag(GameData& board, std::initializer_list<int> cells) {
    Step last = TouchDots(board, *cells.begin()).press();
    for (int cell : cells) last = TouchDots(board, cell).hover();
    board.release();
    return last;
}

}  // namespace

TEST(CfRules, PathsGrowGiveWayAndWin) {
    GameData board(woven());
    EXPECT_EQ(drag(board, {4, 5, 6}), Step::linked);

    // A longer way for the first colour runs into the second, which keeps its start and lets go of the rest.
    TouchDots(board, 8).press();
    EXPECT_EQ(TouchDots(board, 9).hover(), Step::drawn);
    // Entering an occupied cell takes two hovers: this one cuts the second colour from {4, 5, 6}
    // back to {4}, and a later one draws into cell 5.
    EXPECT_EQ(TouchDots(board, 5).hover(), Step::cut);
    EXPECT_EQ(board.paths[2], std::vector<int>{4});
    EXPECT_FALSE(board.linkedLines[2]);
    EXPECT_EQ(TouchDots(board, 5).hover(), Step::drawn);
    EXPECT_EQ(TouchDots(board, 4).hover(), Step::none) << "another colour's dot";
    EXPECT_EQ(TouchDots(board, 7).hover(), Step::none) << "not beside the head";
    // Going back to a cell of its own path drops what follows it: 8, 9, 5 becomes 8, 9 and frees
    // cell 5.
    EXPECT_EQ(TouchDots(board, 9).hover(), Step::shortened);
    EXPECT_EQ(board.ColorData[5], 0);
    board.release();

    EXPECT_EQ(drag(board, {9, 10, 11, 7, 3, 2, 1, 0}), Step::linked) << "goes on from where it was left";
    // Starts from the colour's other dot, so the remaining {4} is given up and the path runs the
    // opposite way.
    EXPECT_EQ(drag(board, {6, 5, 4}), Step::linked);
    EXPECT_FALSE(board.isWin);
    EXPECT_EQ(drag(board, {12, 13, 14, 15}), Step::linked);
    EXPECT_TRUE(board.isWin);
    EXPECT_EQ(TouchDots(board, 8).press(), Step::none);
}

TEST(CfRules, PressingAPathCutsItAndADotStartsAnew) {
    GameData board(woven());
    drag(board, {12, 13, 14, 15});
    EXPECT_EQ(TouchDots(board, 13).press(), Step::shortened);
    EXPECT_EQ(board.paths[3], (std::vector<int>{12, 13}));
    EXPECT_FALSE(board.linkedLines[3]);
    board.release();
    // Cell 15 is the other dot, so the {12, 13} left by the cut is dropped rather than continued.
    TouchDots(board, 15).press();
    EXPECT_EQ(board.paths[3], std::vector<int>{15});
}

TEST(CfRules, HintsLayOutColoursInOrderAndLockThem) {
    GameData board(woven());
    drag(board, {12, 13, 14, 15});
    TipController::ShowTip(board);
    EXPECT_TRUE(board.linkedLines[1]);
    EXPECT_FALSE(board.linkedLines[3]) << "what was drawn is cleared";
    EXPECT_EQ(TouchDots(board, 9).press(), Step::none);
    TouchDots(board, 4).press();
    TouchDots(board, 5).hover();
    EXPECT_EQ(TouchDots(board, 9).hover(), Step::none) << "a locked path doesn't give way";
    board.release();
    // Together with the first hint these lock all three colours, yet the win waits for a press,
    // even one on a locked dot.
    TipController::ShowTip(board);
    TipController::ShowTip(board);
    EXPECT_FALSE(board.isWin);
    TouchDots(board, 12).press();
    EXPECT_TRUE(board.isWin);
}

TEST(CfRules, BrokenLinesAreRefused) {
    // Numbers may come as strings, and a missing coordinate counts as 0.
    EXPECT_TRUE(Level::read(R"({"r":"5","l":[{"v":[{"x":"0","y":"0"},{"x":"1"}]}]})"));
    // In turn: an empty line, no list of paths, a gap between neighbouring cells, a cell outside
    // the board, and a cell used by two colours.
    for (const char* line :
         {"", "{\"r\":5}", R"({"r":5,"l":[{"v":[{"x":0,"y":0},{"x":2,"y":0}]}]})",
          R"({"r":5,"l":[{"v":[{"x":4,"y":0},{"x":5,"y":0}]}]})",
          R"({"r":5,"l":[{"v":[{"x":0,"y":0},{"x":1,"y":0}]},{"v":[{"x":1,"y":0},{"x":2,"y":0}]}]})"})
        EXPECT_FALSE(Level::read(line)) << line;
}

TEST(CfLevels, AllCanBeWonByTheRules) {
    for (int difficulty = 0; difficulty < 5; ++difficulty) {
        const auto lines = Tovani::Game::levelLines(engine::concat("linkdots/", difficulty));
        // The level list and the play button take their limits from totalLevel, so the files must
        // hold exactly that many lines.
        ASSERT_EQ(static_cast<int>(lines.size()), totalLevel[difficulty]);
        for (std::size_t i = 0; i < lines.size(); ++i) {
            SCOPED_TRACE(engine::concat("difficulty ", difficulty, ", level ", i + 1));
            const auto level = Level::read(lines[i]);
            ASSERT_TRUE(level);
            GameData board(*level);
            for (const auto& answer : level->dotPoses) {
                TouchDots(board, answer.front()).press();
                for (int cell : answer) TouchDots(board, cell).hover();
                board.release();
            }
            ASSERT_TRUE(board.isWin);
        }
    }
}
