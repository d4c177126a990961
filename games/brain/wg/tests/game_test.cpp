/*
 * Tests the word game on two levels. The WgRules tests call boards, the creator and the save text
 * directly, without a screen. The WgPlay tests drive the running game by its visible button texts
 * and by strokes over the letters, asking the board's own solution for the way. They share the
 * save file on disk, so the fixture removes it before and after each test.
 */
#include "engine/data/files.h"
#include "games/brain/wg/game_screen.h"
#include "games/brain/wg/word_board_creator.h"
#include "platform/gameframework/reward/earnings.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Brain::WG {
namespace {

BoardState stateFrom(std::string_view text) { return BoardState::of(*WordBoard::read(text)); }

TEST(WgRules, EveryShippedBoardIsNewAndCanBeCleared) {
    std::vector<CategoryInfo> all(std::begin(categoryInfos), std::end(categoryInfos));
    all.push_back(DailyPuzzleInfo);
    // Whole word lists are compared, across the categories and the daily puzzles alike, so two
    // boards may share single words but not the same list in the same order.
    std::set<std::vector<std::string>> seen;
    for (const CategoryInfo& category : all)
        for (int level = 0; level < category.levelCount; ++level) {
            const auto board = LoadWordBoard(FormatBoardId(category.name, level));
            ASSERT_TRUE(board) << category.name << level;
            EXPECT_TRUE(seen.insert(board->words).second) << board->id;
            EXPECT_TRUE(BoardState::of(*board).solution()) << board->id;
        }
}

TEST(WgRules, AWordCountsAlongAnyWayAndARestartUndoesADeadEndButKeepsHints) {
    // The tiles are G O - / O - - / N - -. Taking GO as 0, 1 leaves O and N touching at 3 and 6;
    // taking it as 0, 3 leaves them apart at 1 and 6, which is the dead end below.
    BoardState state = stateFrom("X_0,3,GO_ON,11G11O00-11O00-00-11N00-00-\n");
    EXPECT_FALSE(state.CheckCanSelectTile({0}, 6));
    EXPECT_TRUE(state.CheckCanSelectTile({1}, 3));
    EXPECT_TRUE(state.DisplayNextHint());
    EXPECT_EQ(state.TrySelectWord({0, 3}), 0);
    EXPECT_FALSE(state.solution());
    // GO is found by now, so its O gets no hint and only the two letters of ON follow the G.
    while (state.DisplayNextHint()) {
    }
    state.restart();
    EXPECT_TRUE(state.solution());
    EXPECT_EQ(state.hintLettersShown, (std::vector<std::pair<int, int>>{{0, 0}, {1, 0}, {1, 1}}));
    // Two tiles are given where size 2 needs four.
    EXPECT_FALSE(WordBoard::read("X_0,2,GO,11G11O"));
}

TEST(WgRules, TheCreatorFillsTheLastRowFirstAndDeliversNoAbortedBoard) {
    WordBoardCreator creator;
    std::vector<WordBoard> made;
    const auto keep = [&](const WordBoard& board, auto) { made.push_back(board); };
    creator.StartCreatingBoard("five", {"ABC", "DE"}, keep, 1);
    // With a restart time of 0 the search is late at its first check, so each update starts it
    // again and it can never finish.
    creator.StartCreatingBoard("never", {"ABC"}, keep, 1, 0);
    while (creator.IsCreatingBoard("five")) creator.update();
    EXPECT_TRUE(creator.IsCreatingBoard("never"));
    creator.AbortBoardCreation("never");
    creator.update();
    ASSERT_EQ(made.size(), 1u);
    // Five letters make a full square of 2 by 2 on a board of size 3, and the one left over goes
    // to tile 6 or 7 in the last row.
    EXPECT_NE(made[0].wordTiles[6].used, made[0].wordTiles[7].used);
    EXPECT_TRUE(BoardState::of(made[0]).solution());
}

TEST(WgRules, TheSaveFileKeepsItsFormat) {
    using namespace std::string_literals;
    // The unused fourth tile has a zero byte as its letter. The s suffix keeps that byte, where a
    // plain literal would be read as an empty string.
    const std::string text =
        R"({"currentHints":4,"activeCategory":"X","activeLevelIndex":0,"ActiveDailyPuzzleIndex":-1,)"
        R"("NextDailyPuzzleAt":"20270102","LevelsToCompleteBeforeAd":3,"savedBoardStates":[{"wordBoardId":"X_0",)"
        R"("wordBoardSize":2,"nextHintIndex":1,"words":["GO","I"],"foundWords":[True,False],"tileStates":[1,1,2,0],)"
        R"("tileLetters":["G","O","I",")" +
        "\0"s + R"("],"hintLetters":["0,1"]}],"completedLevels":["X_1"]})";
    ASSERT_TRUE(SaveFile::read(text));
    EXPECT_EQ(SaveFile::read(text)->toText(4), text);
    EXPECT_FALSE(SaveFile::read(text.substr(0, 200)));
}

class WgPlay : public Tovani::test::PlayTest {
protected:
    WgPlay() { engine::files::remove(SaveFile::fileName); }
    ~WgPlay() override { engine::files::remove(SaveFile::fileName); }
    void press(std::string_view text) {
        ASSERT_TRUE(player.tap(text)) << text;
        // Outlasts the 350 ms slide of the screens, during which further requests to play are
        // ignored.
        player.wait(0.6);
    }
    void enter() {
        open("ZuzaZevuMain");
        press("开始");
    }
    // Solves the board afresh from its present state and draws the first chain, so it needs a
    // board with a word still to find.
    void findWord() {
        const auto chains = the<UIScreenGame>().board()->solution();
        std::vector<engine::Vec2> way;
        for (int tile : chains->front()) way.push_back(the<LetterBoard>().centre(tile));
        draw(the<LetterBoard>().object(), way);
    }
    void finishBoard() {
        const auto& screen = the<UIScreenGame>();
        while (screen.board() && !screen.board()->FoundAllWords()) findWord();
        player.wait(3.5);
    }
};

TEST_F(WgPlay, ABoardLeftWithItsLastWordInTheAirIsCompletedAndReportedLater) {
    enter();
    press("PLAY");
    press("HINT (5)");
    // One word finishes this first board, and enter leaves before its letters have landed. The
    // completion must still count, so CONTINUE leads to Animals_1.
    findWord();
    enter();
    press("CONTINUE");
    player.wait(2);
    EXPECT_EQ(the<UIScreenGame>().board()->wordBoardId, "Animals_1");
    const auto report = sent("ZuzaZevuGameOver")["body"];
    EXPECT_EQ(report["best_level"].toInt(), 1);
    EXPECT_EQ(report["total"].toInt(), 200);
    press("收下");
    press("返回");
    press("动物 - LEVEL 3");
    // The restart button belongs to the board, so its absence shows that LEVEL 3 stayed shut while
    // only the first level is done.
    EXPECT_FALSE(player.sees("重来"));
    press("动物 - LEVEL 2");
    EXPECT_TRUE(player.sees("HINT (4)"));

    engine::files::remove(SaveFile::fileName);  // a new phone
    enter();
    // With the file gone, the progress can come only from the account.
    press("PLAY");
    EXPECT_EQ(the<UIScreenGame>().board()->wordBoardId, "Animals_1");
}

TEST_F(WgPlay, AChestThatComesLateWaitsForTheEndOfTheBoard) {
    enter();
    press("PLAY");
    // The report of the first board fails, so its chest can arrive only while the second board is
    // being played.
    fault("error", "ZuzaZevuGameOver");
    finishBoard();
    press("HINT (5)");
    earnings::tellKept();
    answers();
    player.wait(2);
    ASSERT_FALSE(player.sees("收下"));
    finishBoard();
    EXPECT_TRUE(player.waitFor([&] { return player.sees("收下"); }));
}

TEST_F(WgPlay, ACallDoesntKeepAChestShut) {
    enter();
    press("PLAY");
    const auto& screen = the<UIScreenGame>();
    while (screen.board() && !screen.board()->FoundAllWords()) findWord();
    // The pause has to fall while the chest is on the stage.
    ASSERT_TRUE(player.waitFor([] { return engine::stage().find("Chest"); }));
    engine::stage().pauseApp(true);
    engine::stage().pauseApp(false);
    EXPECT_TRUE(player.waitFor([&] { return player.sees("收下"); }));
}

TEST_F(WgPlay, TheDailyPuzzleGivesAHintAndShutsUntilMidnight) {
    enter();
    press("每日一题");
    finishBoard();
    press("每日一题");
    EXPECT_TRUE(player.sees("PLAY"));
    // A new player starts with 5 hints, and the daily puzzle adds one without counting as a
    // completed level.
    EXPECT_EQ(user().number("hint"), 6);
    EXPECT_EQ(user().total_completed, 0);
}

TEST_F(WgPlay, ANewPhoneHasAsManyHintsAsTheAccount) {
    const auto values = server::Json().set("hint", 40).set("play", 9);
    control("account", server::Json().set("records", server::Json().set("ZuzaZevu", values)));
    enter();
    answers();
    EXPECT_EQ(user().number("hint"), 40);
}

TEST_F(WgPlay, ADamagedFileCostsNoBoughtHintsAndACategoryPaysOnce) {
    enter();
    user().set("hint", 40);
    engine::files::write(SaveFile::fileName, "{\"activeCat");
    GameManager manager(the<Shell>().record());
    // Levels 0 to 24 complete the category at the 25th board, which pays the one hint from 40 to
    // 41. The last two rounds replay levels 0 and 1 and must pay nothing.
    for (int level = 0; level < 27; ++level) {
        ASSERT_TRUE(manager.StartLevel("Food", level % 25));
        EXPECT_EQ(manager.BoardComplete(), level == 24);
    }
    EXPECT_EQ(manager.hints(), 41);
}

}  // namespace
}  // namespace Tovani::Game::Brain::WG
