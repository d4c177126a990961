/*
 * Plays two level games by touch, drawing the answers that the level data itself holds, and checks
 * the button to the next level, the report that reached the local server and the saved progress.
 * draw() turns points of a board into points of the finger. The board is looked up after the new
 * scene has had a frame, and its level is read from there.
 */
#include "engine/data/settings.h"
#include "games/brain/cf/link_dot.h"
#include "games/brain/otd/stroke.h"
#include "platform/gameframework/shell.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::test {

class LevelGames : public Tovani::test::PlayTest {
protected:
    GameUser& user() { return the<Shell>().user(); }

    /// One stroke through points of the board, in its own coordinates.
    void draw(const engine::Object& board, std::vector<engine::Vec2> points) {
        for (engine::Vec2& point : points) {
            point = board.world() * point;
            // The board's world counts y from below, the finger from above: on a screen 1920 high,
            // 1500 becomes 420.
            point.y = engine::stage().screen().y - point.y;
        }
        // A tenth of a second for each point, so five points take half a second.
        player.drag(points, 0.1 * static_cast<double>(points.size()));
    }
};

TEST_F(LevelGames, LinkingDotsFromTheHomeScreenToTheReportedPass) {
    open("VidirIzozHome");
    ASSERT_TRUE(player.tap("普通"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "VidirIzozSelectLevel"; }));
    ASSERT_TRUE(player.tap("1"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "VidirIzozMain"; }));
    player.frame();
    const auto& board = the<Brain::CF::LinkDot>();
    // Each answer is the way of cells for one link; the level is passed once all are drawn.
    for (const auto& answer : board.data().level().answers) {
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

TEST_F(LevelGames, DotsThatHintsHaveAllLinkedAreWonWithTheNextPress) {
    open("VidirIzozMain");
    player.frame();
    auto& board = the<Brain::CF::LinkDot>();
    // Colours count from 1, so the last one is included: one hint for each.
    for (int color = 1; color <= board.data().colors(); ++color) board.showTip();
    const engine::Vec2 dot = board.centre(board.data().level().answers[0].front());
    // A stroke from a dot to itself is a press without a way. It adds no link, and yet the win
    // must come with it.
    draw(board.object(), {dot, dot});
    EXPECT_TRUE(player.tap("下一关"));
}

TEST_F(LevelGames, DrawingInOneStrokeFromTheHomeScreenToTheReportedPass) {
    // Stored before the scene opens, so the game starts with one level behind it and the report
    // below counts 2.
    engine::settings().setInt("ZozAdeduVavo_levelPassed", 1);
    open("ZozAdeduVavoHome");
    ASSERT_TRUE(player.tap("开始"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "ZozAdeduVavoMain"; }));
    player.frame();
    const auto& board = the<Brain::OTD::Stroke>();
    std::vector<engine::Vec2> way;
    for (int node : board.data().level().answer) way.push_back(board.place(node));
    draw(board.object(), way);
    ASSERT_TRUE(player.tap("下一关"));
    const auto report = sent("ZozAdeduVavoGameOver");
    EXPECT_EQ(report["body"]["best_level"].toInt(), 1);
    EXPECT_EQ(report["body"]["total_completed"].toInt(), 2);
    EXPECT_EQ(engine::settings().getInt("ZozAdeduVavo_levelStar_1"), 3);

    // The button's text carries the number of hints left; seeing the answer uses one, 5 to 4.
    ASSERT_TRUE(player.tap("提示 5"));
    player.wait(1);
    ASSERT_TRUE(player.tap("看答案"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("提示 4"); }));
}

}  // namespace Tovani::Game::test
