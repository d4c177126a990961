/*
 * Checks the rules on a bare GameManager that is stepped by hand, then the whole game through a
 * player who taps on the screen. The rule tests use a fixed random seed, and the play tests read
 * the pairs from the field's own tiles, so they can solve a board however it was shuffled.
 */
#include <gtest/gtest.h>

#include <map>

#include "engine/draw/painter.h"
#include "games/puzzles/memorypuzzle/field.h"
#include "platform/gameframework/record/game_record.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::MemoryPuzzle {

namespace {

// The picture identifies a pair as well as pairIndex does, because no level's list repeats a name.
std::map<std::string_view, std::vector<int>> tilesByImage(const GameManager& board) {
    std::map<std::string_view, std::vector<int>> found;
    for (int tile = 0; tile < std::ssize(board.tiles); ++tile) found[board.tiles[tile].image].push_back(tile);
    return found;
}

int endsWithin(GameManager& board, float seconds) {
    int ends = 0;
    for (; seconds > 0; seconds -= 0.01f)
        for (const auto& event : board.advance(0.01f)) ends += event.kind == GameManager::Event::done;
    return ends;
}

}  // namespace

TEST(MemoryPuzzleRules, EveryLevelIsPairsAndEndsOnceThoughTheLastOverlap) {
    engine::Random random(3);
    for (const level& entry : levels()) {
        GameManager board(entry, random);
        // Flip refuses a tile that is not placed yet; the last one is down after at most 0.7
        // seconds.
        endsWithin(board, 1);
        ASSERT_EQ(std::ssize(board.tiles), entry.x * entry.y);
        for (const auto& [image, tiles] : tilesByImage(board)) {
            ASSERT_EQ(tiles.size(), 2u) << image;
            for (int tile : tiles) ASSERT_TRUE(board.flip(tile));
            // A turn takes 0.7 seconds and a removal 1, so new pairs are begun while earlier ones
            // still turn or vanish.
            ASSERT_EQ(endsWithin(board, 0.1f), 0);
        }
        EXPECT_EQ(endsWithin(board, 4), 1);
    }
}

TEST(MemoryPuzzleRules, ATileIsNotItsOwnPartnerAndTheClockWaitsForTheFirstTurn) {
    engine::Random random(3);
    GameManager board(levelAt(1), random);
    endsWithin(board, 5);
    const auto pairs = tilesByImage(board);
    // The first and last keys of the map are different pictures, so these two cannot match.
    const int first = pairs.begin()->second[0], stranger = pairs.rbegin()->second[0];
    board.flip(first);
    endsWithin(board, 1);
    // 1 second less the 0.7 of the turn; the 5 seconds before the flip do not count.
    EXPECT_NEAR(board.time, 0.3f, 0.03f);
    EXPECT_FALSE(board.flip(first));
    board.flip(stranger);
    // Just over the 0.7 of a turn: the mismatch is settled, no pair is lost, and the first tile
    // can be turned again.
    endsWithin(board, 0.72f);
    EXPECT_EQ(board.pairsLeft, 6);
    EXPECT_TRUE(board.flip(first));
}

class MemoryPuzzlePlayTest : public test::PlayTest {
protected:
    void matchAll(double pace) {
        player.wait(1);
        const Field& field = the<Field>();
        for (const auto& [image, tiles] : tilesByImage(field.board))
            for (int tile : tiles) player.hold(player.at(field, field.placeOf(tile)), pace);
        ASSERT_TRUE(player.waitFor([&] { return field.board.pairsLeft == 0; }));
    }
    void solve(double pace) {
        matchAll(pace);
        ASSERT_TRUE(player.waitFor([&] { return player.sees("NEXT LEVEL"); }));
    }
};

TEST_F(MemoryPuzzlePlayTest, ANewPhoneGoesOnAtTheAccountsLevel) {
    answerWith(R"({"level":4})");
    open("MemoryPuzzleMain");
    answers();
    player.wait(1);
    EXPECT_TRUE(player.sees("- Level 5 -"));
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.5);
    // Levels count from 0, so 4 is shown as 5. Its board has 36 tiles against the 6 of the first,
    // which tells them apart.
    EXPECT_EQ(the<Field>().board.tiles.size(), GameManager(levelAt(4), engine::dice()).tiles.size());
    EXPECT_NE(the<Field>().board.tiles.size(), GameManager(levelAt(0), engine::dice()).tiles.size());
}

TEST_F(MemoryPuzzlePlayTest, ACallBeforeTheLastPairHasGoneLosesNoLevel) {
    openAndStart("MemoryPuzzleMain");
    // Returns once the last pair is matched, with its second of removal still to run.
    matchAll(0.1);
    the<Shell>().onAppPause(true);
    EXPECT_EQ(user().level, 1);
    EXPECT_GT(user()["best_time"].toDouble(), 1);
}

TEST_F(MemoryPuzzlePlayTest, AnOldLevelThatIsBegunAnewStaysTheSame) {
    openAndStart("MemoryPuzzleMain");
    solve(0.1);
    // The first win has already counted this level, so neither the replay nor the restart may
    // raise it above 1.
    ASSERT_TRUE(player.tap("重玩"));
    player.key("escape");
    ASSERT_TRUE(player.tap("重来"));
    solve(0.1);
    EXPECT_TRUE(player.sees("LEVEL 1"));
    EXPECT_EQ(user().level, 1);
}

TEST_F(MemoryPuzzlePlayTest, PastTheLastLevelItCountsOnAndOnlyAFasterTimeIsSent) {
    open("MemoryPuzzleMain");
    for (const level& entry : levels())
        for (std::string_view image : entry.images) EXPECT_TRUE(engine::Picture(image)) << image;
    player.wait(1);
    const int past = static_cast<int>(levels().size());
    // As an index this wraps to the small first board, while the stored level goes on counting.
    user().level = past;
    ASSERT_TRUE(player.tap("开始"));
    solve(0.1);
    EXPECT_NEAR(sent("MemoryPuzzleGameOver")["body"]["best_time"].toDouble(), the<Field>().board.time, 0.001);

    wait(0.1);  // a new record would register anyway
    ASSERT_TRUE(player.tap("重玩"));
    // The longer holds make this run slower than the record, so no report may go out.
    solve(0.4);
    EXPECT_TRUE(sent("MemoryPuzzleGameOver").isNull());
    ASSERT_TRUE(player.tap("NEXT LEVEL"));
    player.wait(1);
    EXPECT_EQ(sent("/MemoryPuzzle")["body"]["level"].toInt(), past + 1) << "no report carries it";
    EXPECT_EQ(user().level, past + 1);
    EXPECT_TRUE(player.sees("LEVEL " + std::to_string(past + 2)));
}

}  // namespace Tovani::Game::MemoryPuzzle
