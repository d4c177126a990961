/*
 * Checks the rules on bare GamePlay objects first, then the whole game through a simulated player
 * who taps, drags and waits. The rule tests set up board and tray by hand, so their results don't
 * hang on what was dealt. The play tests find buttons by their visible text, and wait between
 * steps so that pages and animations can finish. Several of them open the game a second time to
 * see what was kept.
 */
#include <gtest/gtest.h>

#include <fstream>
#include <set>

#include "app/play/display.h"
#include "engine/data/files.h"
#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "games/puzzles/blockpuzzle/tests/hands.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::BlockPuzzle {

namespace {

// Shared by the rule tests, so what one of them is dealt depends on those that ran before it.
engine::Random chance(7);

// Sets each cell of the board, so cells that don't match are emptied; bombs, tray and score stay
// as they are.
void fillWhere(GamePlay& play, const std::function<bool(Index)>& filled) {
    for (Index cell : play.board.BlockList)
        play.board.grid[cell].block =
            filled(cell) ? std::optional(GameBlockColors::of(BlockColorName::RED)) : std::nullopt;
}

// Puts the shape into slot 0 and single dots beside it, so that while a cell is free the game
// can't end for lack of space.
std::optional<GamePlay::Move> lay(GamePlay& play, const char* name, Index anchor) {
    play.tray.blockContainer = {play.tray.find(name), play.tray.find("DotA"), play.tray.find("DotA")};
    return play.PlaceObject(0, anchor);
}

}  // namespace

TEST(BlockPuzzleRules, CrossingLinesCountEachAndOnlyOnce) {
    GamePlay square(GameMode::classic, chance);
    // Fills rows 0 and 1 and columns 0 and 1 except for the 2 by 2 corner they share.
    fillWhere(square, [](Index cell) { return (cell.x < 2) != (cell.y < 2); });
    // The second cell would land in column 10, off the board, so the move is refused.
    EXPECT_FALSE(lay(square, "TwoA", {9, 5}));
    // The square completes two rows and two columns: (50 * 4 + 50) * 4 = 1000. The dot that
    // follows earns only its 10, as the lines are gone.
    EXPECT_EQ(lay(square, "SquareA", {0, 0})->points, 40 + 1000);
    EXPECT_EQ(lay(square, "DotA", {0, 0})->points, 10);

    GamePlay hexa(GameMode::hexa, chance);
    EXPECT_EQ(hexa.board.BlockList.size(), 61u);
    // Three lines meet in {0, 0}. There all three conditions hold, the sum is 3 and the cell stays
    // empty for the dot.
    fillWhere(hexa, [](Index cell) { return (cell.x == 0) + (cell.y == 0) + (cell.x == cell.y) == 1; });
    const auto move = lay(hexa, "DotA", {0, 0});
    EXPECT_EQ(move->points, 10 + 600);
    // The lines have 5, 5 and 9 cells, and the shared one is listed once instead of three times.
    EXPECT_EQ(move->cleared.size(), 5u + 5 + 9 - 2);
    // The hexagonal tray deals after any use, so the slot just played is full again.
    EXPECT_EQ(hexa.tray.count(), 3);
}

TEST(BlockPuzzleRules, OnlyPlusDealsBeyondTheClassicShapes) {
    for (GameMode mode : {GameMode::classic, GameMode::plus, GameMode::bomb, GameMode::timer}) {
        const auto pool = GamePlay(mode, chance).tray.ProbabilityPool;
        EXPECT_EQ(std::set(pool.begin(), pool.end()).size(), mode == GameMode::plus ? squareBlocks().size() : 19);
    }
    // Pins the last classic shape, so a change in the order of the families shows up here.
    EXPECT_EQ(squareBlocks()[18].name, "CornerD");
}

TEST(BlockPuzzleRules, BombsComeEveryFifthMoveAndGoWithTheirLineOrEndTheGame) {
    // The move itself is counted before bombs are placed: 49 before makes it the 50th, still with
    // one bomb, and 54 makes it the 55th, with two. The square's four cells are room enough for
    // three.
    for (const auto& [movesBefore, bombs] : {std::pair{3, 0u}, {4, 1u}, {49, 1u}, {54, 2u}, {104, 3u}}) {
        GamePlay play(GameMode::bomb, chance);
        play.TotalMoves = movesBefore;
        EXPECT_EQ(lay(play, "SquareA", {0, 0})->newBombs.size(), bombs);
    }
    GamePlay play(GameMode::bomb, chance);
    fillWhere(play, [](Index cell) { return cell.x > 0 && cell.y < 2; });
    // The dot completes row 0 and takes the first bomb away before the count, while the second
    // drops from 2 to 1. The next dot completes nothing, and that bomb reaches 0.
    play.bombPlacingDetails = {{{5, 0}, 1}, {{5, 1}, 2}};
    lay(play, "DotA", {0, 0});
    EXPECT_EQ(play.over, GameOverReason::none);
    lay(play, "DotA", {0, 0});
    EXPECT_EQ(play.over, GameOverReason::bomb);
}

TEST(BlockPuzzleRules, ALineAddsFiveSecondsToWhatTheBarShows) {
    GamePlay play(GameMode::timer, chance);
    // 12 of 120 seconds halve the bar to 60 shown seconds. The line restarts the clock at 65, so
    // 64.9 more leave the game running and another 0.2 end it.
    play.advance(12);
    EXPECT_NEAR(play.Timer.width(), 555 / 2.0f, 0.1f);
    fillWhere(play, [](Index cell) { return cell.x > 0 && cell.y == 0; });
    lay(play, "DotA", {0, 0});
    play.advance(64.9f);
    EXPECT_EQ(play.over, GameOverReason::none);
    play.advance(0.2f);
    EXPECT_EQ(play.over, GameOverReason::time);
}

class BlockPuzzlePlayTest : public test::PlayTest {
protected:
    // Opens the game, chooses a mode by its label and taps the given button of the introduction.
    // The waits let each page arrive before the next tap.
    UIManager& begin(const char* mode, const char* pastIntro) {
        open("BlockPuzzleMain");
        player.wait(0.6);
        EXPECT_TRUE(player.tap(mode));
        player.wait(0.6);
        EXPECT_TRUE(player.tap(pastIntro));
        player.wait(0.6);
        return the<UIManager>();
    }
    void reopen() {
        open("BlockPuzzleMain");
        player.wait(0.8);
    }
};

TEST_F(BlockPuzzlePlayTest, TheWalkthroughLeavesNoPoints) {
    UIManager& field = begin("经典", "好的");
    ASSERT_TRUE(player.tap("练习"));
    player.wait(0.6);
    // The block in slot 1 can't be played first: the drop leaves the move count at 0.
    carry(player, 1, {1, 2});
    EXPECT_EQ(field.play.TotalMoves, 0);
    carry(player, 0, {1, 2});
    player.wait(1.3);
    carry(player, 2, {2, 1});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("准备好了"); }));
    ASSERT_TRUE(player.tap("开始"));
    // The walkthrough's five rows have given way to a full board in the same `field`, and its
    // points went neither to the game nor to the user.
    EXPECT_EQ(field.play.board.TotalRows, 10);
    EXPECT_EQ(field.play.score + user().score, 0);
}

TEST_F(BlockPuzzlePlayTest, AfterSkippingUndoBringsLineAndTrayBackAndAFullRugEndsTheGame) {
    UIManager& field = begin("经典", "好的");
    ASSERT_TRUE(player.tap("跳过"));
    player.wait(0.6);
    const Block *five = field.play.tray.find("FiveA"), *dot = field.play.tray.find("DotA(Copy)(Copy)");
    // With the third slot empty, the second drop uses up the tray and has a new one dealt, which
    // undo must take back as well.
    field.play.tray.blockContainer = {five, five, nullptr};
    carry(player, 0, {0, 3});
    carry(player, 1, {5, 3});
    EXPECT_EQ(field.play.tray.count(), 3);
    // A change of theme in between must not lose the step that undo needs.
    ThemeManager::ToggleThemeStatus(true);
    player.wait(0.3);
    ASSERT_TRUE(player.tap("撤销"));
    player.frame();
    EXPECT_FALSE(player.sees("撤销"));
    // Only the second drop is taken back: the first five blocks lie in row 3 again, and a second
    // undo isn't offered.
    EXPECT_EQ(field.play.tray.blockContainer, (std::array<const Block*, 3>{nullptr, five, nullptr}));
    EXPECT_TRUE(field.play.board.isFilled({4, 3}));
    EXPECT_FALSE(field.play.board.isFilled({5, 3}));
    const int before = field.play.score;  // with the line that was undone
    carry(player, 1, {5, 3});
    EXPECT_EQ(field.play.score, before);
    player.wait(0.3);
    ASSERT_TRUE(player.tap("撤销"));
    player.frame();

    // On a chequered board no two free cells touch. The dot fits into {0, 0}, but the five left in
    // slot 1 fits nowhere.
    fillWhere(field.play, [](Index cell) { return (cell.x + cell.y) % 2; });
    field.play.tray.blockContainer[0] = dot;
    carry(player, 0, {0, 0});
    ASSERT_TRUE(player.waitFor([&] { return player.sees("No Space to fit any block!"); }));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
    // The two fives earned 50 and 50 + 100. Undoing left that 200 on the counter, and the dot's 10
    // stays below it.
    EXPECT_EQ(sent("BlockPuzzleGameOver")["body"]["bestClassicScore"].toInt(), 200);
}

TEST_F(BlockPuzzlePlayTest, EachRunIsReportedAndOnlyANewBestOpensAChest) {
    for (const bool isBest : {true, false}) {
        reopen();
        ASSERT_TRUE(player.tap("经典"));
        player.wait(1);
        // Both runs end with the same 30 points: the first beats an empty record, while the second
        // only equals it and opens nothing.
        user().score = 30;
        the<Shell>().endRun();
        answers();
        player.wait(4);
        EXPECT_FALSE(sent("BlockPuzzleGameOver").isNull());
        EXPECT_EQ(player.sees("活力值"), isBest) << player.texts();
    }
}

TEST_F(BlockPuzzlePlayTest, ARunOutlivesTheAppButNotAConfirmedGoodbye) {
    UIManager& field = begin("炸弹", "开始");
    field.play.tray.blockContainer.fill(field.play.tray.find("TwoA"));
    carry(player, 0, {0, 0});
    // Set after the first drop, so only the second one counts it down, from 7 to 6.
    field.play.bombPlacingDetails = {{{1, 0}, 7}};
    carry(player, 1, {4, 4});
    EXPECT_FALSE(player.sees("撤销"));
    const std::string document = GameDataManager::GameDoc(field.play);
    the<Shell>().onAppPause(true);
    reopen();
    ASSERT_TRUE(the<Shell>().playing());
    // Comparing whole documents covers everything GameDoc writes; the bomb and the score are
    // checked separately as well.
    EXPECT_EQ(GameDataManager::GameDoc(the<UIManager>().play), document);
    EXPECT_EQ(the<UIManager>().play.bombAt({1, 0})->counter, 6);
    EXPECT_EQ(user().score, 40);

    the<Shell>().onAppPause(true);
    ASSERT_TRUE(player.tap("离开"));
    ASSERT_TRUE(player.tap("确定"));
    player.wait(1);
    EXPECT_FALSE(the<Shell>().playing());
}

TEST_F(BlockPuzzlePlayTest, ALateRegistrationLeavesTheRunItsModesBest) {
    reopen();
    answers();
    user().set("bestClassicScore", user().best_score = 2600);
    user().set("bestHexaScore", 100);
    the<Shell>().record().registerSoon();
    reopen();
    answers();
    // Holding the answers back lets the run in another mode begin first. When they arrive,
    // best_score must be that mode's 100 and not the 2600 of classic.
    engine::http().holdAnswers = true;
    reopen();
    ASSERT_TRUE(player.tap("蜂巢"));
    player.wait(0.5);
    engine::http().holdAnswers = false;
    answers();
    EXPECT_EQ(user().best_score, 100);
    user().score = 400;
    player.key("escape");
    ASSERT_TRUE(player.tap("离开"));
    // Even with 400 points in this run, the page shows the best from before it.
    EXPECT_TRUE(player.waitFor([&] { return player.sees("上次最佳 100"); })) << player.texts();
}

TEST_F(BlockPuzzlePlayTest, ADoubleTapTurnsOnePageOfTheIntroduction) {
    reopen();
    ASSERT_TRUE(player.tap("经典"));
    player.wait(0.7);
    const auto texts = engine::visibleTexts();
    const auto ok = std::ranges::find(texts, "好的", &engine::VisibleText::text);
    ASSERT_NE(ok, texts.end());
    // The place is worked out once, before the first tap, so the second tap hits the same spot
    // even though the page has turned.
    const engine::Vec2 button = player.at(*ok->object, ok->object->rect().centre());
    for (int tap = 0; tap < 2; ++tap) player.tapAt(button), player.wait(0.3);
    player.wait(0.6);
    EXPECT_TRUE(player.sees("练习"));
}

TEST_F(BlockPuzzlePlayTest, DialogsOverAPauseLeaveTheIntroductionBelowIt) {
    reopen();
    ASSERT_TRUE(player.tap("限时"));
    player.wait(1);
    // Each round pauses, opens a dialog, closes it again and resumes; the introduction has to be
    // there still.
    for (const auto& [way, back] : {std::pair{"主题", "完成"}, {"离开", "取消"}}) {
        the<Shell>().onAppPause(true);
        for (const char* button : {way, back, "继续"}) {
            player.wait(1);
            ASSERT_TRUE(player.tap(button)) << button << "\n" << player.texts();
        }
        player.wait(1);
    }
    // Nothing is dealt while the introduction waits; its start button brings the three blocks.
    EXPECT_EQ(the<UIManager>().play.tray.count(), 0);
    ASSERT_TRUE(player.tap("开始"));
    EXPECT_EQ(the<UIManager>().play.tray.count(), 3);
}

TEST_F(BlockPuzzlePlayTest, TwoQuickBackPressesActOnce) {
    begin("限时", "开始");
    // The first press pauses. The second comes 0.3 seconds later and is ignored, so the game is
    // still paused; the third, after another 0.3, resumes it.
    for (const double later : {0.3, 0.3, 0.1}) {
        player.key("escape");
        player.wait(later);
        EXPECT_EQ(the<Shell>().playing(), later < 0.2);
    }
}

TEST_F(BlockPuzzlePlayTest, MusicThatTheSettingsHoldBackComesWithItsSwitch) {
    engine::settings().setInt("isMusicEnabled", 1);
    reopen();
    EXPECT_EQ(engine::sounds().music(), "");
    // Switching off and then on starts the music; the frame after each change lets the game notice
    // it.
    for (const int on : {0, 1}) user().music = on, player.frame();
    EXPECT_EQ(engine::sounds().music(), UIManager::music);
}

TEST_F(BlockPuzzlePlayTest, KeyCSavesNumberedPicturesOfTwiceTheSize) {
    reopen();
    app::Display display(54, 96, false);
    display.draw();
    engine::settings().setInt("captureIndex", 7);
    // Without the debug variable the key does nothing, so the index still stands at 7 for the next
    // press.
    player.key("c");  // a player's key takes none
    setenv("ORCHARD_DEBUG", "1", 1);
    player.key("c");
    // Cleared at once, so that later tests in this process don't run with it.
    unsetenv("ORCHARD_DEBUG");
    display.draw();
    engine::Device::current()->present();
    std::array<char, 24> header{};
    std::ifstream(engine::files::folder() / "IMG7.PNG", std::ios::binary).read(header.data(), header.size());
    // In a PNG the width fills bytes 16 to 19, highest first. 108 is twice the 54 of the display,
    // which itself keeps its size.
    EXPECT_EQ(header[19], 108);  // the width's last byte
    EXPECT_EQ(engine::settings().getInt("captureIndex"), 8);
    EXPECT_EQ(display.capture().w, 54);
}

TEST_F(BlockPuzzlePlayTest, TheThemeSwitchEndsOnTheSideToWhichItIsDragged) {
    reopen();
    ASSERT_TRUE(player.tap("主题"));
    player.wait(0.6);
    const auto& knob = the<look::Switch>().object();
    // The second drag starts on the left although the switch is already on the right, and must
    // leave it there. The third goes far past the end and still counts as left.
    for (const auto& [from, to] : {std::pair{-40.0f, 40.0f}, {-40.0f, 40.0f}, {40.0f, -200.0f}}) {
        player.drag({player.at(knob, engine::Vec2{from, 0}), player.at(knob, engine::Vec2{to, 0})});
        player.frame();
        EXPECT_EQ(ThemeManager::isDarkTheme(), to > 0);
    }
}

TEST_F(BlockPuzzlePlayTest, BrokenSettingsAreSetAsideAndAnotherDayAsksForAReview) {
    // A saved game cut off in the middle and a date in another format must neither stop the start
    // page nor bring up the request for a review. A readable earlier date does bring it up.
    engine::settings().setText("GameData", "<resources><block");
    engine::settings().setText("lastOpenedDate", "7 mai 2020");
    reopen();
    EXPECT_TRUE(player.sees("开始"));
    EXPECT_FALSE(player.sees("去评价"));
    engine::settings().setText("lastOpenedDate", "2020-05-07");
    reopen();
    ASSERT_TRUE(player.tap("去评价"));
    EXPECT_EQ(engine::settings().getInt("HasReviewedApp"), 1);
}

}  // namespace Tovani::Game::BlockPuzzle
