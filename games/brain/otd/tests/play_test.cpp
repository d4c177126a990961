#include "tests/games/play_test.h"
#include "engine/data/settings.h"
#include "engine/ui/page_view.h"
#include "games/brain/otd/drag_draw.h"
#include "games/brain/otd/game_manager.h"

namespace Tovani::Game::test {

using OtdPlay = Tovani::test::PlayTest;

TEST_F(OtdPlay, DrawingInOneStrokeFromTheHomeScreenToTheReportedPass) {
    engine::settings().setInt("ZozAdeduVavo_levelPassed", 1);
    openAndStart("ZozAdeduVavoHome");
    ASSERT_TRUE(player.waitFor([&] { return scene() == "ZozAdeduVavoLevelMenu"; }));
    player.wait(0.3);
    const auto& dots = the<engine::PageDots>();
    player.tapAt(player.at(dots, {dots.object().rect().right() - 10, 0, 0}));
    EXPECT_TRUE(player.waitFor([&] { return the<engine::PageView>().page() == the<engine::PageView>().pages() - 1; }));
    ASSERT_TRUE(player.tap("继续"));
    ASSERT_TRUE(player.waitFor([&] { return scene() == "ZozAdeduVavoMain"; }));
    player.wait(0.3);  // the fade
    const auto& board = the<Brain::OTD::DragDraw>();
    std::vector<engine::Vec2> way;
    for (int node : board.data().level().lvAnswerData) way.push_back(board.place(node));
    draw(board.object(), way);
    ASSERT_TRUE(player.tap("下一关"));
    const auto report = sent("ZozAdeduVavoGameOver");
    EXPECT_EQ(report["body"]["best_level"].toInt(), 1);
    EXPECT_EQ(report["body"]["total_completed"].toInt(), 2);
    EXPECT_EQ(engine::settings().getInt("ZozAdeduVavo_levelStar_1"), 3);

    ASSERT_TRUE(player.tap("提示 5"));
    player.wait(1);
    ASSERT_TRUE(player.tap("看答案"));
    player.wait(1);
    ASSERT_TRUE(player.tap("照答案重画"));  // not sold again
    EXPECT_FALSE(player.sees("看答案"));
    ASSERT_TRUE(player.tap("重来"));
    player.wait(0.5);
    EXPECT_TRUE(player.sees("照答案重画")) << "it is paid for";
}

TEST_F(OtdPlay, AFreeHintComesFiveMinutesAfterTheLastOneWasUsed) {
    open("ZozAdeduVavoMain");
    ASSERT_TRUE(player.waitFor([&] { return player.sees("提示 5"); }));
    player.wait(1);
    user().set("hint", 1);
    ASSERT_TRUE(player.tap("提示 1"));
    player.wait(1);
    ASSERT_TRUE(player.tap("看答案"));
    player.wait(1);
    using Game::Brain::OTD::GameManager;
    GameManager::setLevel(1);
    open("ZozAdeduVavoMain");
    EXPECT_TRUE(player.waitFor([&] { return player.sees("提示 0"); }));
    GameManager::win(1, 50, 3);
    GameManager::setLevel(0);
    open("ZozAdeduVavoMain");
    EXPECT_TRUE(player.waitFor([&] { return player.sees("照答案重画"); })) << "another level's pass took it away";
    GameManager::setLevel(2);
    open("ZozAdeduVavoMain");
    ASSERT_TRUE(player.tap("提示 0"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("295 seconds"); }, 10));
    const auto began = std::stoll(engine::settings().getText("tipStart"));
    engine::settings().setText("tipStart", std::to_string(began - 293));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("还有 1 个提示"); }));
    EXPECT_EQ(engine::settings().getText("tipStart"), "0");
}

}  // namespace Tovani::Game::test
