/*
 * Plays the game through its screens with taps and drags, then checks the scene, the user's stored
 * numbers and the report that was sent. The fixture solves whichever board is showing from the
 * answers in its own level data, so the tests don't depend on a particular layout.
 */
#include "tests/games/play_test.h"
#include "games/brain/cf/link_dot.h"

namespace Tovani::Game::test {

struct CfPlay : Tovani::test::PlayTest {
    // The environment belongs to the whole process; a variant left set would change the tests that
    // run later.
    ~CfPlay() override { unsetenv("ORCHARD_CF"); }
    void linkAll() {
        const auto& board = the<Brain::CF::LinkDot>();
        for (const auto& answer : board.data().levelData.dotPoses) {
            std::vector<engine::Vec2> way;
            for (int cell : answer) way.push_back(board.centre(cell));
            draw(board.object(), way);
        }
    }
};

TEST_F(CfPlay, LinkingDotsFromTheHomeScreenToTheReportedPass) {
    open("VidirIzozHome");
    ASSERT_TRUE(player.tap("中级"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "VidirIzozSelectLevel"; }));
    ASSERT_TRUE(player.tap("1"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "VidirIzozMain"; }));
    player.frame();
    linkAll();
    ASSERT_TRUE(player.tap("下一关"));
    const auto report = sent("VidirIzozGameOver");
    EXPECT_EQ(report["body"]["best_medium_level"].toInt(), 1);
    EXPECT_EQ(report["body"]["total_completed"].toInt(), 1);
    // Levels are stored from 0, so 1 is the second level, reached by the button for the next one.
    EXPECT_EQ(user().number("currentLevel"), 1);
    EXPECT_EQ(scene(), "VidirIzozMain");
}

TEST_F(CfPlay, DotsThatHintsHaveAllLinkedAreWonWithTheNextPress) {
    open("VidirIzozMain");
    player.frame();
    auto& board = the<Brain::CF::LinkDot>();
    // Hints link the colours without declaring the win; that takes the press below.
    for (int color = 1; color <= board.data().winLinkCount; ++color) board.showTip();
    const engine::Vec2 dot = board.centre(board.data().levelData.dotPoses[0].front());
    // Giving the same point twice makes a press that doesn't travel.
    draw(board.object(), {dot, dot});
    EXPECT_TRUE(player.tap("下一关"));
}

TEST_F(CfPlay, TheCombinedScreenSlidesFromItsMenuToABoardAndBack) {
    setenv("ORCHARD_CF", "combined", 1);
    open("VidirIzozHome");
    const auto tapInTurn = [this](std::initializer_list<const char*> texts) {
        for (const char* text : texts) {
            // The pause comes before each tap, and once more after the last, so linkAll doesn't
            // start right upon a tap.
            player.wait(1.6);
            ASSERT_TRUE(player.tap(text)) << text;
        }
        player.wait(1.6);
    };
    tapInTurn({"商店", "关闭", "开始", "中级", "1"});
    linkAll();
    tapInTurn({"下一关"});
    player.key("escape");
    tapInTurn({"关卡", "继续"});
    linkAll();
    // One level was won in each of the two linkAll calls.
    EXPECT_EQ(user().number("best_medium_level"), 2);
    EXPECT_EQ(scene(), "VidirIzozMain");
}

}  // namespace Tovani::Game::test
