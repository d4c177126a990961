/*
 * Plays ZezezuRedeva through a virtual player and checks the pull that moves a piece, the order in
 * which pictures open, and the rewards. The tests set best_level by hand to reach a later stage,
 * then act through drags and button texts, so a changed caption breaks them.
 */
#include <gtest/gtest.h>

#include "app/play/playthrough.h"
#include "app/play/sliding_player.h"
#include "games/casual/zezezuredeva/manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::ZezezuRedeva {

using GiraffePlayTest = test::PlayTest;

TEST_F(GiraffePlayTest, APieceMovesOnlyWhenPulledPastHalfWayToTheEmptySquare) {
    openAndStart("NumpzlMain");
    player.wait(0.8);
    const auto& table = the<ZezezuRedevaManager>();
    const engine::Vec2 from = player.at(table, table.placeOf(7));
    // No pull at all, one too short, one away from the empty square and one that goes more down
    // than across: each must leave square 8 empty. The last drag of the test shows that 180 is
    // enough.
    for (engine::Vec2 pull : {engine::Vec2{0, 0}, {140, 0}, {-250, 0}, {200, -290}}) {
        player.drag({from, from + pull}, 0.1);
        EXPECT_FALSE(table.board().hasMainTile(8)) << pull.x;
    }

    // A pause takes the piece out of the hand.
    player.touch(from);
    // The frames between the touches let the table see the grip and then the pull before the pause
    // comes.
    player.frame();
    player.touch(from + engine::Vec2{250, 0});
    player.frame();
    player.key("escape");
    player.lift();
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.4);
    EXPECT_FALSE(table.board().hasMainTile(8));

    player.drag({from, from + engine::Vec2{180, 0}}, 0.1);
    EXPECT_TRUE(table.board().hasMainTile(8));
}

TEST_F(GiraffePlayTest, LevelsOpenInTurnAndTheLastLeadsBackToTheStartPanel) {
    open("NumpzlMain");
    player.wait(1);
    // One picture passed opens the second, so the third still has to refuse.
    user().best_level = 1;
    ASSERT_TRUE(player.tap("第3关"));
    player.wait(0.2);
    EXPECT_EQ(std::ranges::count(toasts, "请先解锁上一级！"), 1);
    EXPECT_FALSE(the<Shell>().playing());

    user().best_level = 2;
    ASSERT_TRUE(player.tap("第3关"));
    app::solveSlidingTable(player);
    player.wait(3);
    // The third picture has index 2 and is reported as level 3.
    EXPECT_EQ(sent("ZezezuRedevaGameOver")["body"]["best_level"].toInt(), 3);
    ASSERT_TRUE(player.tap("选关"));
    player.wait(0.2);
    // Nothing is chosen after the last picture, so mayStart refuses, and the player picks the
    // first picture by its button.
    EXPECT_EQ(std::ranges::count(toasts, "您已经完成解锁！"), 1);
    ASSERT_TRUE(player.tap("第1关"));
    player.wait(0.5);
    EXPECT_TRUE(the<Shell>().playing());
    EXPECT_EQ(the<ZezezuRedevaManager>().board().size(), 3);
}

TEST_F(GiraffePlayTest, WhoHasSolvedAllPicturesStillOpensTheFruit) {
    control("account", server::Json().set("fruits", 55));
    // Comes in from the tree, so that mayStart finds it waiting and chooses picture 0 although
    // best_level is 3.
    app::enterFromTree(*findByDappid("numpzl"));
    player.frame();
    user().best_level = 3;
    ASSERT_TRUE(player.tap("接旨")) << player.texts();
    player.wait(0.5);
    ASSERT_TRUE(player.tap("开始"));
    ASSERT_TRUE(the<Shell>().playing()) << toasts.back();
    app::solveSlidingTable(player);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("去果树"); })) << player.texts();
    ASSERT_TRUE(player.tap("选关"));
    player.wait(0.2);
    // The tree has had its run, so the same start is now refused.
    EXPECT_EQ(toasts.back(), "您已经完成解锁！");
}

TEST_F(GiraffePlayTest, ANewcomersFirstPictureWinsAProduct) {
    playForProduct("numpzl");
    openAndStart("NumpzlMain");
    app::solveSlidingTable(player);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("挑战成功"); })) << player.texts();
}

}  // namespace Tovani::Game::Casual::ZezezuRedeva
