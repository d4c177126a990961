#include "games/brain/cf/link_dot.h"
#include "tests/games/board_play_test.h"

namespace Tovani::Game::test {

using CfPlay = BoardPlayTest;

TEST_F(CfPlay, LinkingDotsFromTheHomeScreenToTheReportedPass) {
    open("VidirIzozHome");
    ASSERT_TRUE(player.tap("普通"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "VidirIzozSelectLevel"; }));
    ASSERT_TRUE(player.tap("1"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "VidirIzozMain"; }));
    player.frame();
    const auto& board = the<Brain::CF::LinkDot>();
    for (const auto& answer : board.data().levelData.dotPoses) {
        std::vector<engine::Vec2> way;
        for (int cell : answer) way.push_back(board.centre(cell));
        draw(board.object(), way);
    }
    ASSERT_TRUE(player.tap("下一关"));
    const auto report = sent("VidirIzozGameOver");
    EXPECT_EQ(report["body"]["best_medium_level"].toInt(), 1);
    EXPECT_EQ(report["body"]["total_completed"].toInt(), 1);
    EXPECT_EQ(user().number("currentLevel"), 1);
    EXPECT_EQ(scene(), "VidirIzozMain");
}

TEST_F(CfPlay, DotsThatHintsHaveAllLinkedAreWonWithTheNextPress) {
    open("VidirIzozMain");
    player.frame();
    auto& board = the<Brain::CF::LinkDot>();
    for (int color = 1; color <= board.data().winLinkCount; ++color) board.showTip();
    const engine::Vec2 dot = board.centre(board.data().levelData.dotPoses[0].front());
    draw(board.object(), {dot, dot});
    EXPECT_TRUE(player.tap("下一关"));
}

}  // namespace Tovani::Game::test
