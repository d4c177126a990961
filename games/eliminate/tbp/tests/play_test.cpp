/*
 * Plays the game through its real screens: taps, drags and keys go in, and the checks read the
 * running game, the stored record and the reports sent. The shared dice get the same seed before
 * each test. Where a run has to be played well, the solver chooses the place for each brick. Tests
 * that need a rare situation set it up directly in the running game, through a const_cast.
 */
#include "tests/games/play_test.h"
#include "games/eliminate/tbp/generator/solver.h"
#include "games/eliminate/tbp/progress.h"
#include "games/eliminate/tbp/ui_manager.h"
#include "platform/kit/action_time.h"
#include "platform/kit/period_action.h"
#include "platform/kit/settings_store.h"

using namespace Tovani::Game::Eliminate::TBP;

namespace {

struct TbpPlay : Tovani::test::PlayTest {
    static constexpr engine::Vec2 onBoard{360, 900};

    void SetUp() override { engine::dice().seed(3); }
    const UIManager& waitForBoard(std::string_view name) {
        // The scene's name alone is not enough: the tests dereference current() without a check,
        // so there must be a game as well.
        EXPECT_TRUE(player.waitFor([&] { return scene() == name && the<UIManager>().current(); }));
        return the<UIManager>();
    }
    void flickDown() { player.drag({onBoard, onBoard + engine::Vec2{0, 400}}, 0.1); }
};

}  // namespace

TEST_F(TbpPlay, TheSwitchesAndTheVisitsAreKeptInTheEncipheredStore) {
    using Tovani::Game::CSettingsStore;
    CSettingsStore::setBool("music_enabled", false);
    open("VivaveVavidOdadidHome");
    EXPECT_EQ(record().user().music, 0);
    EXPECT_EQ(CSettingsStore::getInt("numof_enter_scene_VivaveVavidOdadidHome"), 1);
    // Nothing here saves the change; it has to reach the store by itself while time goes on. The
    // default of true in the check below makes a missing key fail too.
    record().user().sound = 0;
    player.wait(0.1);
    EXPECT_FALSE(CSettingsStore::getBool("vivaveVavidOdadid_sound_enabled", true));
    // Removes the switches again, so that they don't carry over into other tests.
    CSettingsStore::deleteKey("music_enabled");
    CSettingsStore::deleteKey("vivaveVavidOdadid_sound_enabled");
}

TEST_F(TbpPlay, AClassicRunFromTheStartPanelToTheReportedResult) {
    openAndStart("VivaveVavidOdadidHome");
    const UIManager& board = waitForBoard("VivaveVavidOdadidMain");
    for (int brick = 0; brick < 200 && !player.sees("再来一次"); ++brick) {
        // After the first cleared row the bricks are dropped unsteered, so that they pile up in
        // the middle and end the run well before 200 bricks.
        if (board.current()->line > 0) {  // enough: the rest piles up
            flickDown();
            player.wait(0.5);
            continue;
        }
        const auto target = levels::tbp::choose(*board.current());
        for (int i = 0; i < target.turns; ++i) player.tapAt(onBoard);
        // The target's left edge is that of the turned brick, so the taps come first. A target of
        // 2 with the brick at 5 gives -3, a drag of three cells to the left.
        const int columns = target.left - board.current()->currentBrick->left();
        if (columns) player.drag({onBoard, onBoard + engine::Vec2{columns * BoardView::BRICK_SIZE, 0}}, 0.2);
        EXPECT_EQ(board.current()->currentBrick->left(), target.left);
        flickDown();
        // First the dropped brick has to go, then the next has to come. With the second wait
        // alone, the old brick would satisfy it at once.
        player.waitFor([&] { return !board.current()->currentBrick; });
        player.waitFor([&] { return board.current()->currentBrick.has_value(); });
    }
    ASSERT_TRUE(player.sees("再来一次"));
    player.wait(1);
    const auto report = sent("VivaveVavidOdadidGameOver")["body"];
    EXPECT_GT(report["score"].toInt(), 0);
    EXPECT_EQ(report["best_score"].toInt(), report["score"].toInt());
    EXPECT_GT(report["best_line"].toInt(), 0);
}

TEST_F(TbpPlay, AClearedLevelIsReportedAndOpensTheNext) {
    open("TetrominoLevelHome");
    ASSERT_TRUE(player.tap("第 1 关"));
    const UIManager& board = waitForBoard("TetrominoLevelMain");
    EXPECT_TRUE(the<Tovani::Game::Shell>().hud().towardsBest) << "levels don't ripen the fruit";
    while (board.current()->gameState == GameState::PLAYING) {
        const auto target = levels::tbp::choose(*board.current());
        for (int i = 0; i < target.turns; ++i) ASSERT_TRUE(player.key("up"));
        // The position is read again after each key, so the loop steers by where the brick really
        // is.
        while (board.current()->currentBrick->left() != target.left)
            ASSERT_TRUE(player.key(target.left < board.current()->currentBrick->left() ? "left" : "right"));
        ASSERT_TRUE(player.key("space"));
        player.waitFor([&] { return !board.current()->currentBrick; });
        ASSERT_TRUE(player.key("escape"));  // the level may be passed behind the pause panel
        // The winning brick has no successor, so the end of the game must also stop this wait.
        player.waitFor(
            [&] { return board.current()->currentBrick || board.current()->gameState == GameState::ENDGAME; });
        // If the level was won behind the panel, the game is no longer paused and there is nothing
        // to resume.
        if (board.current()->gameState == GameState::PAUSED) {
            ASSERT_TRUE(player.tap("继续"));
        }
    }
    ASSERT_TRUE(board.current()->completed);
    ASSERT_TRUE(player.tap("重玩"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("Do you want to replay the game ?"); }));
    // Leaves the question about replaying unconfirmed, so that the next level can still be chosen.
    ASSERT_TRUE(player.key("escape"));
    player.wait(0.5);
    ASSERT_TRUE(player.tap("下一关"));
    const auto report = sent("VivaveVavidOdadidGameOver")["body"];
    EXPECT_EQ(report["best_level"].toInt(), 1);
    EXPECT_FALSE(report["completed"].toBool());
    EXPECT_EQ(currentLevel(), 2);
}

TEST_F(TbpPlay, TheWorldsHaveAShopAndPlayTheLevelChosenLast) {
    // Picks a level without passing any before it: the button must follow the current level, not
    // the best one.
    setCurrentLevel(3);
    open("VivaveVavidOdadidSelectLevel");
    ASSERT_TRUE(player.tap("商店"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("10 枚金币"); }));
    ASSERT_TRUE(player.key("escape"));
    player.wait(0.5);
    ASSERT_TRUE(player.tap("第 3 关"));
    EXPECT_EQ(waitForBoard("VivaveVavidOdadidMain").current()->totalTime, Level::readLevelData(3).time);
}

TEST_F(TbpPlay, APeriodActionWaitsForItsStartAndThenForItsPeriod) {
    int times = 0;
    const Tovani::Game::PeriodAction action{"test", 1000, 100, [&] { ++times; }};
    const Tovani::Game::ActionTime last{"test"};
    // Each pair is the time that passes and the runs expected by then. The start is 100 and the
    // period 1000: 90 is too early, 110 brings the first run, 900 after that is too early again,
    // and 1010 brings the second.
    for (auto [passed, expected] : {std::pair{0, 0}, {90, 0}, {20, 1}, {900, 1}, {110, 2}}) {
        // Moves the stored time back instead of waiting. The first round leaves it alone, so that
        // updateAction begins from an untouched state.
        if (passed) last.set(last.get() - passed);
        action.updateAction();
        EXPECT_EQ(times, expected) << passed;
    }
}

TEST_F(TbpPlay, NoTimeIsSoldToABoardThatIsFull) {
    open("TetrominoLevelMain");
    auto& manager = const_cast<MainManager&>(*waitForBoard("TetrominoLevelMain").current());
    // The cell in row 19 holds the brick up, so it comes to rest above the board.
    manager.board.add({.brickPos = {4, 19}});
    manager.currentBrick = Brick::spawnBrick(6).moved(4, 20);
    ASSERT_TRUE(player.waitFor([&] { return !manager.currentBrick; }));
    // The time runs out only after the brick has left the hand. Both reasons to end then hold at
    // once, and the full board must win over the offer of more time.
    manager.totalTime = manager.passTime;
    ASSERT_TRUE(player.waitFor([&] { return player.sees("Game Over"); }));
    EXPECT_FALSE(player.sees("YES"));
}

TEST_F(TbpPlay, MoreTimeCostsGemsAndAStar) {
    open("TetrominoLevelMain");
    const MainManager& manager = *waitForBoard("TetrominoLevelMain").current();
    const_cast<MainManager&>(manager).totalTime = 1;
    const auto gems = Tovani::BaseUser::GetLuckyGems();
    const int plays = record().user().play;
    ASSERT_TRUE(player.waitFor([&] { return player.sees("YES (6)"); }));
    // While the offer stands the run is not over, so it isn't counted as played yet.
    EXPECT_EQ(record().user().play, plays);
    ASSERT_TRUE(player.tap("YES (6)"));
    ASSERT_TRUE(player.waitFor([&] { return manager.gameState == GameState::PLAYING; }));
    // The tolerance of 1 covers the time that is played before the check. One continue leaves 3 -
    // 1 = 2 stars.
    EXPECT_NEAR(manager.remainTime(), 30, 1);
    EXPECT_EQ(manager.stars(), 2);
    EXPECT_EQ(Tovani::BaseUser::GetLuckyGems(), gems - 2);
}
