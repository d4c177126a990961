/*
 * Checks the rules by stepping Descent over many seeds, without a screen, and the payment of the
 * gift by playing the app. The pilot's rule of thumb shows that chains can be finished, and blind
 * tapping shows that timing matters. Loops have a limit on time or end with the ball's death, so a
 * ball at rest can't hang them.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/agile/esd/game_manager.h"
#include "games/agile/esd/tests/pilot.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Agile::ESD {

TEST(EsdRules, TheFirstCloudScoresNothingAndTheFirstTapLeadsToTheSecond) {
    for (int seed = 0; seed < 8; ++seed) {
        Descent run{engine::Random(seed)};
        while (run.time < 3) run.advance();
        EXPECT_EQ(run.score, 0);
        EXPECT_EQ(run.clouds.size(), 5u);
        // An obstacle on the second cloud could knock the ball away before it lands.
        run.clouds[1].obstacle.reset();
        run.tap();
        while (!run.dead && !run.advance().contact) {
        }
        EXPECT_TRUE(run.clouds[1].contactFlag);
        while (!run.dead && run.time < 20) run.advance();
        EXPECT_TRUE(run.dead);
        EXPECT_EQ(run.score, 1);
    }
}

TEST(EsdRules, EveryChainCanBeDescended) {
    for (int seed = 0; seed < 40; ++seed) {
        Descent run{engine::Random(seed)};
        // The first 90 frames let the ball settle. After a tap the pilot rests for 20, more than
        // the eight that a full swing takes.
        for (int rest = 90; run.score < 60 && !run.dead && run.time < 200; --rest) {
            if (rest <= 0 && shouldTap(run, 8)) run.tap(), rest = 20;
            run.advance();
        }
        EXPECT_EQ(run.score, 60) << seed;
    }
}

TEST(EsdRules, NoSteadyRhythmWinsTheFruitButByLuck) {
    const int target = findByDappid("vezodAzazeveZive")->farm.target;
    for (int period = 16; period <= 120; period += 4) {
        int won = 0;
        for (int seed = 0; seed < 100; ++seed) {
            Descent run{engine::Random(seed)};
            // Starting at the seed shifts the taps within the period, so a rhythm is tried at many
            // different moments.
            for (int frame = seed; !run.dead && run.score < target && run.time < 100; ++frame) {
                if (frame % period == 0) run.tap();
                run.advance();
            }
            won += run.score >= target;
        }
        EXPECT_LE(won, 3) << period;
    }
}

using EsdPlayTest = Tovani::test::PlayTest;

TEST_F(EsdPlayTest, ABestsGiftIsPaidOnceAndBuysACharacter) {
    openAndStart("vezodAzazeveZive");
    auto& game = the<ESDGameManager>();
    GameUser& user = game.shell.user();
    player.wait(1);
    // Both are set because the record takes the score only at a contact, while the gift is counted
    // from the descent.
    user.score = game.descent.score = 12;
    // Beyond 4.24 from the middle the ball is lost, so this ends the run at the next step.
    game.descent.position.x = 5;
    player.wait(3);
    while (player.tap("收下")) player.wait(1);
    ASSERT_TRUE(player.tap("拆礼物")) << player.texts();
    player.wait(1);
    EXPECT_EQ(user.number("gold_coins"), 12) << "the phone may end the app before the box opens";
    player.key("escape");
    player.wait(6);
    ASSERT_TRUE(player.tap("收下"));
    player.wait(0.5);
    // The tap may find nothing; what counts is that the coins are still 12 afterwards.
    player.tap("拆礼物");
    player.wait(4);
    EXPECT_EQ(user.number("gold_coins"), 12);

    open("CharacterSelection");
    player.tapAt({960, 960});
    player.wait(1);
    // Buying doesn't put the face on, so using it is a second tap. Of 12 coins 2 remain, and the
    // stored index is 1.
    ASSERT_TRUE(player.tap("10"));
    ASSERT_TRUE(player.tap("使用"));
    player.wait(1);
    EXPECT_EQ(scene(), "Main");
    EXPECT_EQ(the<Shell>().user().number("gold_coins"), 2);
    EXPECT_EQ(engine::settings().getInt("KORVU_CURRENT_CHARACTER"), 1);
}

}  // namespace Tovani::Game::Agile::ESD
