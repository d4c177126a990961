/*
 * Tests the game at two levels. The MergeRules tests work on a bare board and its pieces, advance
 * time by hand and compare boards written as rows of digits. The MergePlayTest ones open the real
 * scenes and act through a player who taps, carries and waits; where a case needs a certain
 * position, they first overwrite the field's board, offer or power-ups. Expected scores follow
 * from 10 points a level for each piece that goes.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/eliminate/merge/high_scores.h"
#include "games/eliminate/merge/tests/hands.h"
#include "platform/kit/splash.h"
#include "platform/look/slide_switch.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Eliminate::MG {

namespace {

/// Rows from the top; a digit is a level.
GameBoard boardOf(std::string_view rows) {
    // Tiles that the text doesn't reach stay empty, so short rows at the end will do.
    GameBoard board;
    int i = 0;
    for (char sign : rows) {
        if (sign == ' ') continue;
        // The numbers run from -30 to -6, below the 1 at which GeneratePieces starts counting. A
        // dropped piece is therefore newer than all that stood there.
        if (sign != '.') board.gameBoard[{i % 5, i / 5}] = GamePiece{static_cast<PieceValue>(sign - '1'), -30 + i};
        ++i;
    }
    return board;
}

std::string rowsOf(const GameBoard& board) {
    std::string rows;
    for (Index cell : board.gameBoard.cells()) {
        if (cell.x == 0 && cell.y > 0) rows += ' ';
        const Tile& tile = board.gameBoard[cell];
        rows += tile ? static_cast<char>('1' + indexOf(tile->pieceValue)) : '.';
    }
    // Cuts the empty tiles at the end. For an empty board nothing is found, and npos + 1 wraps to
    // 0, which gives "".
    return rows.substr(0, rows.find_last_not_of(". ") + 1);
}

// Goes in small steps, so that a chain of merges plays out as it would over many frames.
void pass(GameBoard& board, float seconds) {
    for (float t = 0; t < seconds; t += 0.01f) board.advance(0.01f);
}

// No two neighbours are alike, so nothing merges, and only the tile at {4, 4} is free.
constexpr std::string_view allButOne = "12121 21212 12121 21212 1212.";

}  // namespace

TEST(MergeRules, APlacementMergesTheLowestGroupOntoTheNewestPiece) {
    using enum PieceValue;
    // In the fourth and fifth cases the ones become a two (30), which joins two more (60). The
    // result lands on the piece that counts as newer, so heldPiece2 moves it one tile. In the
    // sixth, 110 proves that the lower group goes first: three ones make 30, then four twos 80. In
    // the last, three sevens (210) also clear 1, 3, 4 and 5 around them (130).
    const struct {
        const char* before;
        Offer offer;
        Index at;
        bool heldPiece2;
        const char* after;
        int score;
    } cases[]{
        {"1.... ..1", {levelOne}, {1, 0}, false, "11... ..1", 0},
        {"1.1.. .1", {levelOne}, {1, 0}, false, ".2", 40},
        {"11.22", {levelOne}, {2, 0}, false, "..3", 90},
        {"1.... 1..2", {levelOne, levelTwo}, {1, 1}, false, "..... ..3", 90},
        {"1.... 1..2", {levelOne, levelTwo}, {1, 1}, true, "..... .3", 90},
        {"11..2 ....2", {levelOne, levelTwo}, {2, 0}, false, "...3", 110},
        {"77.12 .345. ..6", {levelSeven}, {2, 0}, false, "....2 ..... ..6", 340},
    };
    for (const auto& c : cases) {
        GameBoard board = boardOf(c.before);
        GeneratePieces pieces(engine::dice());
        pieces.offer = c.offer;
        ASSERT_TRUE(pieces.drop(board, c.at, c.heldPiece2)) << c.before;
        pass(board, 3);
        EXPECT_EQ(rowsOf(board), c.after) << c.before;
        EXPECT_EQ(board.stats.score, c.score) << c.before;
    }
}

TEST(MergeRules, NothingIsOfferedInTheMiddleOfAChain) {
    GameBoard board = boardOf("22111");
    // Makes the middle piece the newest. The ones then merge next to the twos and set off a second
    // merge; by default the last tile would be the target, out of their reach.
    board.gameBoard[{2, 0}]->idNum = 1;
    GeneratePieces pieces(engine::dice());
    board.MatchAndClear();
    int steps = 0;
    for (; !pieces.generate(board); ++steps) board.advance(0.01f);
    // About 1.4 seconds for both merges, during which generate() keeps refusing.
    EXPECT_NEAR(steps, 140, 2);
    EXPECT_EQ(rowsOf(board), "..3");
}

TEST(MergeRules, OffersFollowTheHighestMergeAndTheRoomLeft) {
    engine::Random random(3);
    for (int highest = 1; highest <= 7; ++highest) {
        // The tight board has four free tiles, but no two of them touch, so it must get single
        // pieces.
        GameBoard roomy, tight = boardOf(".1.21 2.212 12121 21212 1212.");
        roomy.highestMergeLevelAchieved = tight.highestMergeLevelAchieved = highest;
        int pairs = 0;
        for (int i = 0; i < 400; ++i) {
            GeneratePieces pieces(random), squeezed(random);
            pieces.generate(roomy);
            squeezed.generate(tight);
            const Offer& offer = *pieces.offer;
            pairs += offer.piece2.has_value();
            ASSERT_LE(indexOf(offer.piece2.value_or(offer.piece1)), highest);
            ASSERT_TRUE(!offer.piece2 || offer.piece2 > offer.piece1);
            ASSERT_FALSE(squeezed.offer->piece2);
        }
        // About half of 400 offers are pairs. The margin of 40 is four standard deviations, and
        // the fixed seed keeps the result the same in each run.
        EXPECT_NEAR(pairs, 200, 40);
    }
}

TEST(MergeRules, PowerupsClearFromAnEmptyTileAlsoInTheMiddleOfAMerge) {
    using enum PowerupType;
    for (const auto& [type, after] : {std::pair{Bomb, "...12 ...21 ...12 4545"},
                                      {ClearColumn, "1.312 3.421 5.712 4.45"},
                                      {ClearRow, "12312 ..... 56712 4545"},
                                      {ClearRowAndColumn, "1.312 ..... 5.712 4.45"}}) {
        GameBoard board = boardOf("12312 3.421 56712 4545");
        // The tile at {0, 0} is taken, so the power-up is refused and the board stays as it was
        // for the next call.
        EXPECT_FALSE(board.UsePowerup(type, {0, 0}));
        EXPECT_TRUE(board.UsePowerup(type, {1, 1}));
        EXPECT_EQ(rowsOf(board), after);
    }
    GameBoard board = boardOf("111");
    board.MatchAndClear();
    // The merge onto the last tile is still running at this point. The bomb below reaches that
    // target, so no merged piece may turn up afterwards.
    pass(board, 0.2f);
    board.UsePowerup(Bomb, {2, 1});
    pass(board, 1);
    EXPECT_EQ(rowsOf(board), "");
    EXPECT_EQ(board.stats.score, 40);

    GeneratePieces pieces(engine::dice());
    // Only the third slot is free, which leaves the random pick no choice; with that filled too,
    // there is nothing to give.
    pieces.powerups = {true, true, false, true};
    EXPECT_EQ(pieces.GeneratePowerup(), ClearRow);
    EXPECT_FALSE(pieces.GeneratePowerup());
}

class MergePlayTest : public test::PlayTest {
protected:
    Field& begin() {
        open("virevIvov/GameScene");
        // The offer comes some frames after the scene opens, and the tests replace it, so it must
        // be there first.
        player.waitFor([&] { return the<Field>().pieces.offer.has_value(); });
        return the<Field>();
    }
    void endWith(int score) {
        Field& field = begin();
        // The five fills the last free tile and matches no neighbour. The run ends there, with the
        // score exactly as set.
        field.board = boardOf(allButOne);
        field.board.stats.score = score;
        field.pieces.offer = Offer{PieceValue::levelFive};
        carry(player, Field::startingTile, {{4, 4}});
        player.wait(3);
    }
};

TEST_F(MergePlayTest, ATapTurnsAPairWhichLandsOnlyWhereBothFit) {
    Field& field = begin();
    field.pieces.offer = Offer{PieceValue::levelOne, PieceValue::levelTwo};
    // One turn puts the second piece below the first. Row 5 is off the board, so the first carry
    // is refused and the offer remains for the second.
    player.tapAt(player.at(field, Field::slotMiddle(Field::startingTile)));
    carry(player, Field::startingTile, {{1, 4}, {1, 5}});
    EXPECT_EQ(rowsOf(field.board), "");
    carry(player, Field::startingTile, {{1, 0}, {1, 1}});
    EXPECT_EQ(rowsOf(field.board), ".1... .2");
}

TEST_F(MergePlayTest, APauseHoldsTheBlastWhosePowerupIsUsedOnce) {
    Field& field = begin();
    field.board = boardOf("77... ..... ..... ....3");
    field.pieces.offer = Offer{PieceValue::levelSeven};
    // With the other three slots taken, the power-up that the blast gives can only be the one in
    // slot 2.
    field.pieces.powerups = {true, true, false, true};
    carry(player, Field::startingTile, {{2, 0}});
    player.key("escape");
    player.wait(2);
    // Two seconds under the pause panel must not bring the power-up, though one second after it is
    // enough.
    EXPECT_FALSE(field.pieces.powerups[2]);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(1);
    carry(player, 2, {{0, 3}});
    player.frame();
    // Three sevens make 210, and the three that ClearRow takes from the fourth row adds 30.
    EXPECT_EQ(user().score, 240);
    EXPECT_FALSE(field.pieces.powerups[2]);
}

TEST_F(MergePlayTest, AHighScoreStandsBelowItsEqualAndIsSignedOnTheWayOn) {
    endWith(9000);
    // The score equals the third entry and goes below it, which pushes "TIF" from place 4 to 5.
    EXPECT_EQ(HighScores::at(4).score, 9000);
    EXPECT_EQ(HighScores::at(5).initials, "TIF");
    ASSERT_TRUE(player.tap("再来一次"));
    player.wait(0.5);
    engine::Input::typing()->onTyped("小明ABC");
    ASSERT_TRUE(player.tap("完成"));
    ASSERT_TRUE(player.waitFor([&] { return the<Shell>().playing(); }));
    EXPECT_EQ(HighScores::at(4).initials, "小明A");

    endWith(12000);
    // Leaves by the menu this time, where the question appears over the start panel. The second
    // escape answers it with empty initials, but the score stays in the table.
    player.key("escape");
    ASSERT_TRUE(player.waitFor([&] { return player.sees("上榜啦！"); }));
    player.key("escape");
    ASSERT_TRUE(player.tap("本机纪录"));
    EXPECT_TRUE(player.waitFor([&] { return player.sees("12,000") && player.sees("小明A"); }));
    EXPECT_EQ(HighScores::at(1).initials, "");
}

TEST_F(MergePlayTest, TheSplashPlaysOnceAVisitAndKeepsNobodyWaiting) {
    const auto splashes = [] { return engine::stage().find<SplashScreen>() != nullptr; };
    open("virevIvov");
    // The splash lasts 6 seconds: it still stands at 5.8 and is gone at 6.1. Opening the game
    // again from within doesn't repeat it, but coming back from MainHome does.
    player.wait(5.8);
    EXPECT_TRUE(splashes());
    player.wait(0.3);
    EXPECT_FALSE(splashes());
    open("virevIvov");
    EXPECT_FALSE(splashes());

    open("MainHome");
    player.frame();
    open("virevIvov");
    player.wait(0.5);
    EXPECT_TRUE(splashes());
    ASSERT_TRUE(player.tap("开始"));
    player.wait(0.3);
    EXPECT_TRUE(the<Shell>().playing());
    EXPECT_FALSE(splashes());
}

TEST_F(MergePlayTest, TheSwitchesAreTheSharedSettings) {
    engine::settings().setInt("Music", 0);
    begin();
    EXPECT_EQ(user().music, 0);
    user().sound = 0;
    player.frame();
    // The default of 1 makes sure that a 0 was really written.
    EXPECT_EQ(engine::settings().getInt("Sound", 1), 0);
}

TEST_F(MergePlayTest, WithoutEffectsARunIsSilentUntilEitherIsSwitchedOnAgain) {
    begin();
    player.wait(2);  // the music has come up
    player.key("escape");
    player.wait(0.5);
    // The positions of the two switches among all those on the stage.
    enum : size_t { music, sound };
    const auto heardAfter = [&](std::initializer_list<size_t> switches) {
        for (const size_t which : switches) {
            player.tapAt(player.at(engine::stage().all<look::SlideSwitch>().at(which)->object(), {}));
            player.wait(0.4);
        }
        return engine::sounds().musicHeard() > 0;
    };
    // Each step starts from the state the last one left. Switching the music off and on brings it
    // back while effects are still off; switching effects on and off silences it again, until the
    // last tap.
    EXPECT_TRUE(heardAfter({}));
    EXPECT_FALSE(heardAfter({sound}));
    EXPECT_TRUE(heardAfter({music, music}));
    EXPECT_FALSE(heardAfter({sound, sound}));
    EXPECT_TRUE(heardAfter({sound}));
}

}  // namespace Tovani::Game::Eliminate::MG
