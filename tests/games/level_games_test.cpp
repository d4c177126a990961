#include "engine/core/concat.h"
#include "engine/data/settings.h"
#include "games/brain/cf/link_dot.h"
#include "games/brain/otd/stroke.h"
#include "platform/gameframework/catalogue/catalogue.h"
#include "platform/gameframework/record/game_record.h"
#include "tests/games/touch_player.h"

namespace Tovani::Game::test {

class LevelGames : public Tovani::test::TouchPlayer {
protected:
    GameUser& user(Name dappid) { return GameRecord::of(*findByDappid(dappid)).user(); }
};

TEST_F(LevelGames, LinkingDotsFromTheHomeScreenToTheReportedPass) {
    open("VidirIzozHome");
    tap("简单");
    tap("1");
    const auto board = engine::stage().find<Brain::CF::LinkDot>();
    ASSERT_TRUE(board);
    for (const auto& answer : board->data().level().answers) {
        std::vector<engine::Vec2> way;
        for (int cell : answer) way.push_back(board->centre(cell));
        draw(board->object(), way);
    }
    ASSERT_TRUE(board->data().isWin());
    const engine::Json report = sent("/platform/api/VidirIzozGameOver");
    EXPECT_EQ(report["sign"].text(), "right");
    EXPECT_EQ(report["body"]["best_easy_level"].toInt(), 1);
    EXPECT_EQ(report["body"]["total_completed"].toInt(), 1);

    wait(2);
    tap("下一关");
    EXPECT_EQ(user("VidirIzoz").number("currentLevel"), 1);
    EXPECT_EQ(engine::scenes::current().name, "VidirIzozMain");
}

TEST_F(LevelGames, DrawingInOneStrokeFromTheHomeScreenToTheReportedPass) {
    engine::settings().setInt("ZozAdeduVavo_levelPassed", 1);
    open("ZozAdeduVavoHome");
    tap("继续");
    const auto board = engine::stage().find<Brain::OTD::Stroke>();
    ASSERT_TRUE(board);
    std::vector<engine::Vec2> way;
    for (int node : board->data().level().answer) way.push_back(board->place(node));
    draw(board->object(), way);
    ASSERT_TRUE(board->data().isWin());
    const engine::Json report = sent("/platform/api/ZozAdeduVavoGameOver");
    EXPECT_EQ(report["sign"].text(), "right");
    EXPECT_EQ(report["body"]["best_level"].toInt(), 1);
    EXPECT_EQ(report["body"]["total_completed"].toInt(), 2);
    EXPECT_EQ(engine::settings().getInt("ZozAdeduVavo_levelStar_1"), 3);

    wait(2);
    tap("下一关");
    tap("提示 5");
    tap("看答案");
    EXPECT_EQ(user("ZozAdeduVavo").number("hint"), 4);
}

}  // namespace Tovani::Game::test
