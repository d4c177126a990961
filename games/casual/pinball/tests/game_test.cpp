/*
 * Plays the rules without a screen, by calling them directly and by setting balls and diamonds by
 * hand. A shared helper collects diamonds up to a score, which brings a run to the stage a test
 * needs. The tests then check the counts at each milestone, the loss of balls, the wait for a
 * first touch, the end by time, and that balls stay within the walls.
 */
#include <gtest/gtest.h>

#include "games/casual/pinball/rules.h"

namespace Tovani::Game::Casual::Pinball {

// Ends only if NewDiamond raises the score. The diamond is copied first because back() refers to
// an element that pop_back() destroys. A failed ASSERT leaves just this helper, and the calling
// test goes on.
static void collectUpTo(Rules& rules, int score) {
    rules.waiting = false;
    while (rules.score < score) {
        const Diamond taken = rules.listDiamonds.back();
        rules.listDiamonds.pop_back();
        rules.NewDiamond(&taken);
        for (const Diamond& diamond : rules.listDiamonds) ASSERT_TRUE(rules.CheckOverlap(diamond.at));
    }
}

TEST(PinballRules, MilestonesBringBouncersBallsAndLevels) {
    Rules rules(1);
    rules.StartGame();
    struct Case {
        int score, level, bouncers;
        size_t balls, diamonds;
    };
    // One run passes through all the cases, so their scores must rise: a case below the score
    // already reached would collect nothing and fail.
    for (Case c : {Case{9, 1, 0, 1, 1},
                   {10, 1, 1, 1, 1},
                   {15, 1, 3, 1, 1},
                   {20, 1, 3, 2, 2},
                   {21, 1, 3, 2, 1},
                   {30, 2, 3, 3, 2},
                   {90, 4, 3, 5, 1},
                   {146, 4, 3, 5, 1},
                   {150, 4, 3, 5, 2}}) {
        collectUpTo(rules, c.score);
        EXPECT_EQ(std::tuple(rules.score, rules.level, std::ranges::count(rules.Bouncers, true), rules.listBalls.size(),
                             rules.listDiamonds.size()),
                  std::tuple(c.score, c.level, c.bouncers, c.balls, c.diamonds));
    }
}

TEST(PinballRules, OnlyTheLastBallEndsAGameAlsoInTheNextOne) {
    Rules rules(2);
    for (int game = 0; game < 2; ++game) {
        rules.StartGame();
        collectUpTo(rules, 20);
        for (GameState then : {GameState::Playing, GameState::GameOver}) {
            // Two balls are expected at 20 points, so the first loss must leave the game going.
            // The second round relies on the remaining ball having become listBalls[0].
            rules.listBalls[0].at = {0, spikesAt};
            rules.advance(0.016f, {});
            EXPECT_EQ(rules.gameState, then);
        }
    }
}

TEST(PinballRules, NothingMovesBeforeTheFirstTouch) {
    Rules rules(5);
    rules.StartGame();
    const Vec2 from = rules.listBalls[0].at;
    // These steps add up to 14.4 s, long enough for even a slow drift to show in the exact
    // comparison.
    for (int i = 0; i < 900; ++i) rules.advance(0.016f, {});
    EXPECT_EQ(rules.listBalls[0].at, from);
    rules.advance(0.016f, {1, 0});
    EXPECT_LT(rules.listBalls[0].at.y, from.y);
    EXPECT_GT(rules.flippers[0].degrees, Flipper::rest);
}

TEST(PinballRules, APairThatRunsOutEndsTheGameOnce) {
    Rules rules(3);
    rules.StartGame();
    collectUpTo(rules, 20);
    // Both diamonds get the same values and nine steps make 0.144 s, so a second TimeUp, from the
    // other diamond or from a later step, would show in the count.
    for (Diamond& diamond : rules.listDiamonds) diamond = {{0, 0}, 1, 0.02f};
    for (int i = 0; i < 9; ++i) rules.advance(0.016f, {});
    EXPECT_EQ(std::ranges::count(rules.takeEvents(), Event::TimeUp, &Event::kind), 1);
}

TEST(PinballRules, WildFlippingNeverDrivesABallThroughAWall) {
    engine::Random fingers;
    Rules rules(4);
    for (int game = 0; game < 40; ++game) {
        rules.StartGame();
        collectUpTo(rules, 60);
        for (std::array<int, 2> touches{}; rules.gameState == GameState::Playing;) {
            // New touches are drawn about every seventh step (1 / 0.15) and hold in between, which
            // mixes long strokes with short ones.
            if (fingers.chance(0.15f)) touches = {fingers.range(0, 3), fingers.range(0, 3)};
            rules.advance(1 / 60.0f, touches);
            for (const Ball& ball : rules.listBalls) ASSERT_GT(roomAt(ball.at), 0);
        }
    }
}

}  // namespace Tovani::Game::Casual::Pinball
