/*
 * Checks the rules of a run directly and then a whole game through a virtual player. Boards and
 * pieces are written as short strings of digits, and time passes only through explicit advances or
 * waits. The filled boards use two colours in a chequered pattern, so the test pieces decide what
 * fits and what clears.
 */
#include <gtest/gtest.h>

#include <set>

#include "games/casual/match30/tests/hands.h"
#include "platform/kit/wave_algorithm.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::match30 {

namespace {

/// Rows from the top with a space between them; a digit is a colour.
PentominoHolder pieceOf(std::string_view rows) {
    // A dot or space sorts below '0' and leaves its cell empty. "34 43" gives a square with 3 and
    // 4 above 4 and 3.
    PentominoHolder piece;
    Index cell;
    for (char sign : rows) {
        if (sign > '0') piece.pentominoUnitList.push_back({cell, static_cast<pentominoColor>(sign - '0')});
        cell = sign == ' ' ? Index{0, cell.y + 1} : cell + Index{1, 0};
    }
    return piece;
}

GameManager runWith(std::string_view rows) {
    GameManager run(engine::dice());
    // A new run starts in its refill wait with 0 seconds left, so it is advanced once before a
    // test sets its own bar.
    run.advance(0);
    for (const auto& [cell, color] : pieceOf(rows).pentominoUnitList) run.gridUnitList[cell] = color;
    return run;
}

void fillAllBut(GameManager& run, const std::set<Index>& free) {
    // Neighbours differ in colour, so the filling holds no group, and it leaves colours 3 to 5 to
    // the test pieces.
    for (Index cell : run.gridUnitList.cells())
        run.gridUnitList[cell] =
            free.contains(cell) ? GridUnit{} : static_cast<pentominoColor>(1 + (cell.x + cell.y) % 2);
}

bool endsWithin(GameManager& run, float seconds) {
    // The time is really spent, also when the answer is false, so calls in a row add up.
    for (float t = 0; t < seconds; t += 0.02f)
        if (run.advance(0.02f) == GameManager::Event::GameOver) return true;
    return false;
}

}  // namespace

TEST(Match30Rules, GroupsOfThreeWithANewCellGoForAPointEach) {
    // In the first case the far 1 touches the new cell only at a corner, so the group has two
    // cells. "333" stays, because no new cell belongs to it. The last piece would reach column 10,
    // one past the edge.
    const struct {
        const char *board, *piece;
        Index at;
        int points;  // -1: refused
    } cases[]{
        {"1.. ..1", "1", {1, 0}, 0}, {"11.11", "1", {2, 0}, 5}, {"11..22", "12", {2, 0}, 6}, {"1..1", "11", {1, 0}, 4},
        {"333", "1", {3, 0}, 0},     {"..1", "23", {1, 0}, -1}, {"", "23", {9, 0}, -1},
    };
    for (const auto& c : cases) {
        GameManager run = runWith(c.board);
        run.pentominoHolderList[0] = pieceOf(c.piece);
        EXPECT_EQ(run.CheckAndSnap(0, c.at) ? run.score : -1, c.points) << c.board;
    }
}

TEST(Match30Rules, NewPiecesHangTogetherAndBringNoGroup) {
    engine::Random random(5);
    const Tunables rising{.increaseNumberOfColorBaseOnPlayerScore = true};
    // Without the rising switch the score of 500 doesn't matter and there are 4 colours; with it,
    // 20 gives 3 and 99 reaches the limit of 5.
    for (const auto& [tunables, score, colours] :
         {std::tuple{Tunables{}, 500, 4u}, {rising, 20, 3u}, {rising, 99, 5u}}) {
        std::set<std::vector<Index>> shapes;
        std::set<pentominoColor> seen;
        int singles = 0;
        for (int i = 0; i < 1500; ++i) {
            const auto piece = PentominoHolder::CreatePentoMino(tunables, score, random);
            GameManager run = runWith("");
            run.pentominoHolderList[0] = piece;
            ASSERT_TRUE(run.CheckAndSnap(0, {4, 4}));
            ASSERT_EQ(run.score, 0);
            const auto filled = [](const GridUnit& unit) { return unit.has_value(); };
            // The filled area around the first unit has as many cells as the piece only if they
            // all hang together.
            ASSERT_EQ(WaveAlgorithm::GetArea(run.gridUnitList, {4, 4}, filled).size(), piece.shape().size());
            shapes.insert(piece.shape());
            seen.insert(piece.pentominoUnitList[0].pentominoUnitColor);
            singles += piece.shape().size() == 1;
        }
        EXPECT_EQ(shapes.size(), 29u);
        EXPECT_EQ(seen.size(), colours);
        // One piece in five should be single, 300 of 1500; the fixed seed keeps the outcome
        // repeatable.
        EXPECT_NEAR(singles, 300, 60);
    }
}

TEST(Match30Rules, ARunGoesOnWhileAPieceFitsInSomeTurn) {
    GameManager run = runWith("");
    run.pentominoHolderList = {pieceOf("34 43"), pieceOf("343")};
    // The gap is one column wide and three high: the square can't enter it, and the row of three
    // can only when turned.
    fillAllBut(run, {{9, 7}, {9, 8}, {9, 9}});
    EXPECT_FALSE(endsWithin(run, 2));
    run.pentominoHolderList[1]->RotatePentominoHolder();
    // After one turn the piece reaches upwards from its first unit, so it starts at the bottom
    // cell. The board is then full, and the two delays of 0.5 put the end between 0.9 and 1.1
    // seconds.
    ASSERT_TRUE(run.CheckAndSnap(1, {9, 9}));
    EXPECT_FALSE(endsWithin(run, 0.9f));
    EXPECT_TRUE(endsWithin(run, 0.2f));
}

TEST(Match30Rules, QuickHandsDoNotLoseToTheEmptyBar) {
    GameManager run = runWith("");
    run.pentominoHolderList = {pieceOf("1"), pieceOf("2")};
    run.CheckAndSnap(0, {0, 0});
    // 0.4 seconds is less than the end check's delay, so the second landing, which empties the
    // bar, comes while the first check still waits.
    endsWithin(run, 0.4f);
    run.CheckAndSnap(1, {5, 5});
    EXPECT_FALSE(endsWithin(run, 3));
    EXPECT_TRUE(run.pentominoHolderList[2]);
}

class Match30PlayTest : public test::PlayTest {};

TEST_F(Match30PlayTest, ATapTurnsADragPlacesAndTheNextRunStartsClean) {
    openAndStart("Match30Main");
    player.wait(0.5);
    Field& field = the<Field>();
    fillAllBut(field.run, {{0, 8}, {0, 9}});
    field.run.pentominoHolderList = {pieceOf("34"), pieceOf("343")};
    // Lying flat, the pair would need the filled cell {1, 9}, so it must stay in the bar. The tap
    // turns it upright, which puts its second unit, colour 4, at {0, 8}.
    carry(player, 0, {0, 9});
    ASSERT_TRUE(field.run.pentominoHolderList[0]);
    player.wait(0.2);
    player.tapAt(player.at(field, Field::defaultPosition(0)));
    carry(player, 0, {0, 9});
    EXPECT_EQ((field.run.gridUnitList[{0, 8}]), pentominoColor::Green);

    ASSERT_TRUE(player.waitFor([&] { return player.sees("再来一次"); }));
    ASSERT_TRUE(player.tap("再来一次"));
    player.wait(2);
    EXPECT_TRUE(the<Shell>().playing());
    EXPECT_FALSE((field.run.gridUnitList[{5, 5}]));
    EXPECT_TRUE(field.run.pentominoHolderList[2]);
}

}  // namespace Tovani::Game::Casual::match30
