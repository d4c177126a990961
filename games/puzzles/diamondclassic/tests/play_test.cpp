/*
 * Plays through the real scenes and checks what reaches the screen, the user's record and the
 * settings. begin enters a mode from the home scene and waits until the board is in play; a test
 * then often sets the board's fields directly to bring on a rare state, and result gives the
 * ending time to run.
 */
#include "tests/games/play_test.h"

#include "app/play/playthrough.h"
#include "engine/data/settings.h"
#include "games/puzzles/diamondclassic/generator/solver.h"
#include "games/puzzles/diamondclassic/ui_manager.h"

namespace Tovani::Game::DiamondClassic {

namespace {

class DiamondPlay : public Tovani::test::PlayTest {
protected:
    void begin(std::string_view button, int passed = 0) {
        open(GlobalConsts::SCENE_HOME);
        answers();
        // Set before the tap, since the level to play follows from it: 296 leads to level 297.
        user().best_level = passed;
        // A failed ASSERT here leaves only begin, and the test itself goes on.
        ASSERT_TRUE(player.tap(button));
        player.wait(5.5);
    }
    Board& board() { return *the<UIManager>().board; }
    void result() {
        player.wait(3);
        answers();
    }
};

}  // namespace

TEST_F(DiamondPlay, ALostLevelIsOnlyAPlay) {
    begin("开始");
    board().time = 0.1f;
    result();
    EXPECT_TRUE(player.sees("时间到了"));
    EXPECT_EQ(user().best_level, 0);
    // Index 1 is level 2, which a win would have opened.
    EXPECT_FALSE(ProgressSerializer::LoadPref().Maps[1].UnLocked);
}

TEST_F(DiamondPlay, TheLastLevelKeepsItsStarsAlsoOverABrokenDocument) {
    // Text that read refuses, so that LoadPref has to start from the shipped entries.
    engine::settings().setText("DATA", "<Progress");
    begin("开始", 296);
    // The 12 whole seconds left add 500 each: 55000 + 6000 = 61000, just over the limit for two
    // stars.
    board().score = 55000, board().time = 12.7f;
    board().starwin = board().jewels[0].get(), board().IsWin = true;
    result();
    const Player last = ProgressSerializer::LoadPref().Maps[296];
    EXPECT_EQ(last.HightScore, 61000);
    EXPECT_EQ(last.Stars, 2);
    EXPECT_TRUE(user().completed);
}

TEST_F(DiamondPlay, AClassicScoreRunsOnThroughLevelsAndIsReportedWhenNoMoveIsLeft) {
    begin("经典模式");
    board().score = 12000, board().scorebar = 5001;
    player.wait(5);
    EXPECT_EQ(user().level, 2);
    // The colour changes by 1 along a row and by 2 along a column, modulo 5. No two alike touch,
    // even at a corner, so Supporter finds neither a pair nor a gap.
    for (auto& jewel : board().jewels) jewel->type = (jewel->PosMap.x + 2 * jewel->PosMap.y) % 5;
    player.key("escape");
    player.wait(0.5);
    EXPECT_FALSE(player.sees("重来"));
    ASSERT_TRUE(player.tap("继续"));
    player.wait(4);
    result();
    EXPECT_GT(user()["best_score"].toInt64(), 12000);
    EXPECT_EQ(user().best_level, 0);
    EXPECT_EQ(engine::settings().getText("ClassicHightScore"), std::to_string(user()["best_score"].toInt64()));
    EXPECT_EQ(sent("DiamondClassicGameOver")["body"]["play"].toInt(), 1) << "it is counted before it is told";
}

TEST_F(DiamondPlay, TheFarmsTaskIsToldOnlyInTheModeThatOpensTheFruit) {
    control("account", server::Json().set("fruits", 75));
    const auto isToldIn = [this](std::string_view button) {
        app::enterFromTree(*findByDappid("DiamondClassic"));
        player.wait(0.5);
        EXPECT_TRUE(player.tap(button)) << player.texts();
        player.wait(1);
        // Makes sure that a missing text is missing from the play scene, not from some other one.
        EXPECT_EQ(scene(), GlobalConsts::SCENE_PLAY);
        return player.sees("可解锁下一个游戏");
    };
    EXPECT_FALSE(isToldIn("经典模式"));
    EXPECT_TRUE(isToldIn("开始"));
}

TEST_F(DiamondPlay, TwoTapsSwapAndASecondFingerDoesNothing) {
    begin("经典模式");
    ASSERT_TRUE(player.waitFor([&] { return board().SupportObj.has_value(); }, 20));
    const auto at = [&](Index cell) { return player.at(the<UIManager>(), the<UIManager>().onScreen(cell)); };
    // A copy, because the board may reset its hint before the second tap.
    const auto [a, b] = *board().SupportObj;
    const int64_t before = board().score;
    player.touch(at(a)), player.frame();
    // Touches the hint's second cell with another finger while the first is still down, which must
    // not complete the swap.
    player.touch(at(b), 1), player.wait(0.5);
    player.letGo(), player.wait(0.1);
    EXPECT_EQ(board().score, before);
    // The first cell is still selected, so one plain tap finishes the move.
    player.tapAt(at(b)), player.wait(0.5);
    EXPECT_GT(board().score, before);
}

TEST_F(DiamondPlay, TheSwitchesFollowTheirKeysAndLeaveAnotherGamesAlone) {
    // The keys hold the reverse of the switches: MUSIC at 1 gives music 0. The plain SOUND key
    // isn't this game's, so sound stays 1.
    engine::settings().setInt("MUSIC", 1);
    engine::settings().setInt("SOUND", 1);
    begin("开始");
    EXPECT_EQ(user().music, 0);
    EXPECT_EQ(user().sound, 1);
    user().music = 1, user().sound = 0;
    player.frame();
    EXPECT_EQ(engine::settings().getInt("MUSIC"), 0);
    EXPECT_EQ(engine::settings().getInt("DiamondClassic_SOUND"), 1);
}

TEST_F(DiamondPlay, WorldAndPageAreRemembered) {
    open(GlobalConsts::SCENE_HOME);
    answers();
    user().best_level = 100;
    ASSERT_TRUE(player.tap("闯关模式"));
    player.wait(0.6), player.swipe(engine::Direction::Left), player.wait(1);
    EXPECT_EQ(engine::settings().getInt("WORLD"), 1);
    ASSERT_TRUE(player.tap("进入"));
    player.wait(0.6), player.swipe(engine::Direction::Left), player.wait(1);
    EXPECT_EQ(engine::settings().getInt("WORLD2GROUPMAP"), 1);
    ASSERT_TRUE(player.tap("继续闯关"));
    player.wait(0.6);
    EXPECT_EQ(user().level, 101);
    // Level 101 is in the second world: 120 + 40 s. Nothing has run off yet, as the deal is still
    // going on.
    EXPECT_EQ(board().time, 160);
}

}  // namespace Tovani::Game::DiamondClassic
