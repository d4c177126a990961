/*
 * Checks the rules of the ball game without a screen, and its shop through the opened home page.
 * The first test has the tap search look for a way through each section pattern; the other rule
 * tests drive Player or GameController directly and replace obstacles or items so that one effect
 * can be seen alone.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/agile/cs/home.h"
#include "games/agile/cs/tests/swim.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Agile::CS {

TEST(CsRules, EverySectionCanBePassedInEveryColourWhicheverWayItTurns) {
    for (const Section& pattern : sections())
        for (int color : possibleColors)
            for (float reversed : {0.0f, 1.0f}) {
                engine::Random random;
                Section section = pattern;
                section.y = 5;
                for (MovingObject& obstacle : section.obstacles) {
                    // A chance of 0 or 1 settles the direction. Patterns that have 0 keep it,
                    // since their paired rings must turn against each other.
                    if (obstacle.reverseChance > 0) obstacle.reverseChance = reversed;
                    obstacle.start(5, random);
                }
                Dangers dangers({section}, 0, 0.15f);
                EXPECT_TRUE(app::findTaps(Swim{&dangers,
                                               {{5, 0, Player::gravityScale}, color},
                                               3.5f,
                                               5 + section.sectionGap,
                                               nextColorAt(section)}))
                    << &pattern - sections().data() << " in colour " << color;
            }
}

TEST(CsRules, ASwitcherGivesAnotherColourIfItHasOne) {
    engine::Random random;
    Player ball;
    // A single draw could differ by luck, so forty are made in a row.
    for (int i = 0; i < 40; ++i) {
        const int before = ball.colorIndex;
        ball.RandomColor(possibleColors, random);
        EXPECT_NE(ball.colorIndex, before);
    }
    ball.colorIndex = 2;
    ball.RandomColor(std::array{2}, random);
    EXPECT_EQ(ball.colorIndex, 2);
}

TEST(CsRules, TheFirstSecondTakesNoTapAndAFallOutOfSightEndsTheRun) {
    engine::Random random;
    GameController game;
    game.start(random);
    EXPECT_FALSE(game.jump());
    // Without obstacles, only a fall can end the run.
    game.placed.front().obstacles.clear();
    for (int frame = 0; frame < 400; ++frame) {
        // Taps stop once the camera reaches 8; the rest of the 400 frames, 6.7 seconds in all,
        // leaves time to fall.
        if (game.cameraY < 8) game.jump();
        game.advance(1.0f / 60, 0, random);
    }
    EXPECT_EQ(game.end, GameController::End::sunk);
    EXPECT_EQ(game.score, 1);
}

TEST(CsRules, PickUpsActOnceEach) {
    engine::Random random;
    GameController game;
    game.start(random);
    game.player.colorIndex = 3;
    game.placed.front().items = {{0, {TouchFunction::ChangeScore, 1.5f}},
                                 {0, {TouchFunction::SetScoreMultiplier, 3}},
                                 {0},
                                 {0, {TouchFunction::NextColor}}};
    // The first item adds 1.5 cut to 1, the second sets the multiplier to 3 and the third adds 3,
    // which makes 4. Acting again in the later frames would raise it.
    advanceFrames(game, 3, 0, random);
    EXPECT_EQ(game.score, 4);
    EXPECT_EQ(game.player.colorIndex, 0);
}

using CsPlay = Tovani::test::PlayTest;

TEST_F(CsPlay, ABallNeedsMoreMoneyThanItsPrice) {
    auto& store = engine::settings();
    // 60 doesn't buy the card at 60, so only the one at 40 is paid and 20 remains.
    store.setFloat("Money", 60);
    store.setText("vedezOvaderUser", "{broken");
    open("VedezOvaderHome");
    EXPECT_EQ(toasts.size(), 1u);
    ASSERT_TRUE(player.tap("商店"));
    for (const char* card : {"兔耳 60", "猫耳 40", "猫耳 使用中"}) ASSERT_TRUE(player.tap(card));
    EXPECT_EQ(store.getFloat("Money"), 20);
    EXPECT_EQ(store.getInt("PlayerIndex"), 1);
}

}  // namespace Tovani::Game::Agile::CS
