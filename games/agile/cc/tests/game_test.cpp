/*
 * Checks the rules alone with seeded dice, then plays a whole run through the shell with a virtual
 * player. The rule tests go straight to the limits: the largest board, and a countdown spent
 * before it has started.
 */
#include <gtest/gtest.h>

#include "games/agile/cc/field.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::CC;

TEST(OddColourRules, TheDifferenceShrinksWithTheBoard) {
    struct Case {
        int side, least, most;
    };
    engine::Random random(5);
    // The sides where 9 / side changes, and both ends of the stretch from 5 to 9 where it stays 1.
    for (auto [side, least, most] : {Case{2, 25, 29}, {3, 20, 24}, {4, 15, 19}, {5, 10, 14}, {9, 10, 14}, {10, 5, 9}}) {
        int seenLeast = 255, seenMost = 0;
        bool lighter = false, darker = false;
        for (int i = 0; i < 300; ++i) {
            Board board = BlockGenerator{random, side}.GenerateBlock();
            auto steps = [](float from, float to) { return static_cast<int>(std::lround((to - from) * 255)); };
            EXPECT_EQ(steps(board.base.r, board.other.r), 20);
            EXPECT_EQ(board.base.b, board.other.b);
            int green = steps(board.base.g, board.other.g);
            (green > 0 ? lighter : darker) = true;
            seenLeast = std::min(seenLeast, std::abs(green));
            seenMost = std::max(seenMost, std::abs(green));
            EXPECT_LT(board.odd, board.cells());
        }
        // Among 300 boards with five possible differences both ends turn up, so the range is met
        // exactly and not just kept within.
        EXPECT_EQ(seenLeast, least) << side;
        EXPECT_EQ(seenMost, most) << side;
        EXPECT_TRUE(lighter && darker);
    }
}

TEST(OddColourRules, TheCountdownWaitsForTheFirstHitButWrongTapsCountBefore) {
    engine::Random random(5);
    GameController run(random);
    // The cell after the odd one, counted round the four, is a wrong one; 30 presses at a second
    // each spend all 30.
    for (int i = 0; i < 30; ++i) EXPECT_FALSE(run.OnClick((run.board().odd + 1) % 4));
    EXPECT_FALSE(run.pass(1));
    EXPECT_EQ(run.Timer(), 0);
    EXPECT_TRUE(run.OnClick(run.board().odd));  // this hit still counts
    EXPECT_TRUE(run.pass(0.02f));

    GameController longer(random);
    // Eight hits lead from 2 to 10, and the other four show that it stays there. The time is still
    // whole because pass is never called.
    for (int i = 0; i < 12; ++i) EXPECT_TRUE(longer.OnClick(longer.board().odd));
    EXPECT_EQ(longer.board().side, 10);
    EXPECT_EQ(longer.Timer(), 30);
}

class OddColourPlayTest : public Tovani::test::PlayTest {
protected:
    void press(int cell) { player.tapAt(player.at(the<Field>(), the<Field>().placeOf(cell))); }
    int odd() { return the<Field>().run().board().odd; }
};

TEST_F(OddColourPlayTest, FromTheStartPanelToTheReportedResultWithTimeGoingOnBehindThePause) {
    openAndStart("DevevUruzoMain");
    ASSERT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));
    player.wait(0.3);  // the panel is still leaving
    // A wrong press costs its second but starts no countdown, so 29 is exact.
    press((odd() + 1) % 4);
    EXPECT_EQ(the<Field>().run().Timer(), 29);
    for (int i = 0; i < 9; ++i) press(odd());
    ASSERT_TRUE(player.key("escape"));
    // The hits started the countdown from 29, so 25 seconds behind the pause leave about 4, within
    // the 6 waited for below.
    player.wait(25);
    EXPECT_TRUE(player.sees("继续"));
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }, 6));
    player.wait(1);
    EXPECT_FALSE(player.sees("继续"));
    auto report = sent("DevevUruzoGameOver");
    EXPECT_EQ(report["body"]["score"].toInt(), 9);
    ASSERT_TRUE(player.tap("再来一次"));
    player.wait(0.5);
    EXPECT_TRUE(the<Tovani::Game::Shell>().playing());
    EXPECT_EQ(the<Field>().run().Timer(), 30);
}
