#include <gtest/gtest.h>

#include "engine/core/concat.h"
#include "games/brain/otd/rules.h"
#include "platform/gameframework/levels/level_file.h"

using namespace Tovani::Game::Brain::OTD;
using Touched = GameData::Touched;

namespace {

const char* const triangle = "[[[1,0,0],[2,100,0],[3,50,80]],[[1,2],[2,3],[3,1]],[1,2,3,1]]";

}  // namespace

TEST(OtdRules, EveryLinkOnceWins) {
    GameData board(*Level::read(triangle));
    EXPECT_EQ(board.touch(2), Touched::started);
    EXPECT_EQ(board.touch(2), Touched::nothing);
    EXPECT_EQ(board.touch(3), Touched::drawn);
    EXPECT_EQ(board.node(3), GameData::head);
    EXPECT_EQ(board.node(2), GameData::visited);
    EXPECT_EQ(board.touch(1), Touched::drawn);
    EXPECT_FALSE(board.isWin());
    EXPECT_EQ(board.touch(2), Touched::drawn);
    EXPECT_TRUE(board.isWin());
}

TEST(OtdRules, ALinkDrawnTwiceFails) {
    GameData board(*Level::read("[[[1,0,0],[2,100,0],[3,50,80]],[[1,2],[0,3]],[2,1,3]]"));
    board.touch(2);
    EXPECT_EQ(board.touch(3), Touched::failLink);
    board.touch(1);
    EXPECT_EQ(board.touch(2), Touched::retraced);
    EXPECT_EQ(board.link(0), GameData::twice);
    EXPECT_TRUE(board.isfail());
    EXPECT_EQ(board.touch(3), Touched::nothing);
}

TEST(OtdRules, ADeadEndIsSeen) {
    GameData board(*Level::read("[[[1,0,0],[2,100,0],[3,50,80]],[[1,2],[1,3]],[2,1,3]]"));
    board.touch(1);
    EXPECT_FALSE(board.isDeadEnd());
    board.touch(2);
    EXPECT_TRUE(board.isDeadEnd());
}

TEST(OtdRules, StarsByPace) {
    const struct {
        int links, taken, stars;
    } cases[] = {
        {12, 7, 3},  {12, 8, 2},  {12, 12, 2}, {12, 13, 1},
        {12, 27, 1}, {12, 28, 0}, {36, 16, 3}, {36, 17, 2},  // 18 / 1.2 falls just short of 15 in single precision
        {60, 26, 3}, {60, 27, 2}, {30, 14, 3}, {30, 15, 2},
    };
    for (auto c : cases) EXPECT_EQ(stars(c.links, 90 - c.taken), c.stars) << c.links << " links in " << c.taken << " s";
}

TEST(OtdRules, BrokenLinesAreRefused) {
    EXPECT_TRUE(Level::read(R"({"n":[[1,0,0],[2,90,0]],"l":[[1,2]],"a":[1,2]})")) << "members count by position";
    for (const char* line :
         {"", "[]", "[[[1,0,0],[2,90,0]],[[1,3]],[1,3]]", "[[[1,0,0],[2,90,0]],[[1,2],[2,1]],[1,2,1]]",
          "[[[1,0,0],[2,90,0]],[[1,2]],[1]]", "[[[1,0,0],[2,90,0],[3,45,5]],[[1,2],[2,3]],[1,2,3]]",
          "[[[1,0,0],[2,900,0]],[[1,2]],[1,2]]"})
        EXPECT_FALSE(Level::read(line)) << line;
}

TEST(OtdLevels, AllCanBeWonByTheRules) {
    const auto lines = Tovani::Game::levelLines("datas/datas");
    ASSERT_EQ(static_cast<int>(lines.size()), totalLevel);
    for (std::size_t i = 0; i < lines.size(); ++i) {
        SCOPED_TRACE(engine::concat("level ", i + 1));
        const auto level = Level::read(lines[i]);
        ASSERT_TRUE(level);
        GameData board(*level);
        for (int node : level->lvAnswerData) board.touch(node);
        ASSERT_TRUE(board.isWin());
    }
}
