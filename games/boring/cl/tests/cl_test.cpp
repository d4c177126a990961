/*
 * Tests the rope and the ring first as plain rules, then once in the running scene. The rule tests
 * check scoring, an unbroken chain, that any pair of sections can be ridden, and that tapping to a
 * fixed beat does not get far. The search for a ridable path uses the same ride model as the
 * automatic player.
 */
#include <gtest/gtest.h>

#include "games/boring/cl/play.h"
#include "games/boring/cl/tests/ride.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::CL {

TEST(ClRules, OnlyHopsBetweenTheStartAndTheEndScore) {
    engine::Random random;
    CircleMovement circle;
    EXPECT_FALSE(circle.hop());
    circle.StartTheGame(random);
    // The opening section and the three added by the start.
    EXPECT_EQ(circle.myGenerator.sections.size(), 4u);
    EXPECT_TRUE(circle.hop());
    // Two seconds without a hop let the ring sink onto the rope, after which a further hop must be
    // refused and the score stay at 1.
    advanceFrames(circle, 120, 0, random);
    EXPECT_TRUE(circle.isOver);
    EXPECT_FALSE(circle.hop());
    EXPECT_EQ(circle.score, 1);
    for (auto [score, speed] : {std::pair{9, 5}, {10, 6}, {25, 7}}) EXPECT_EQ(scrollSpeed(score), speed);
}

TEST(ClRules, TheRopeNeverPartsAndCoversTheView) {
    engine::Random random;
    ChallengeGenerator chain;
    chain.start(random);
    for (int frame = 0; frame < 3000; ++frame) {
        chain.scroll(0.2f, random);
        ASSERT_GT(chain.sections.back().GetEndPos().x, 15);
        // Checked after each scroll together with the far end, so the sections span at least -5 to
        // 15 while old ones are being dropped.
        ASSERT_LT(chain.sections.front().startPos.x, -5);
        for (size_t i = 1; i < chain.sections.size(); ++i)
            ASSERT_LT(distance(chain.sections[i - 1].GetEndPos(), chain.sections[i].startPos), 0.01f);
    }
}

TEST(ClRules, EverySectionCanBeRiddenAfterEveryOtherUpToSpeedTwelve) {
    for (const auto& first : challenges())
        for (const auto& second : challenges())
            for (int score : {0, 30, 70}) {
                ChallengeGenerator chain;
                chain.sections = {{&first, {}}, {&second, first.endPos()}};
                // The score stands still during the ride, so 0, 30 and 70 mean constant speeds of
                // 5, 8 and 12. The goal lies 4 past the second section, and the ring must keep
                // more than 0.25 of room all the way.
                const Ride ride{&chain, {0, 0, 1}, score, chain.sections.back().GetEndPos().x + 4, 0.25f, false};
                EXPECT_TRUE(app::findTaps(ride))
                    << &first - challenges().data() << ", " << &second - challenges().data() << " at " << score;
            }
}

TEST(ClRules, NoBlindRhythmScoresTwenty) {
    for (int seed = 1; seed <= 10; ++seed)
        for (int beat = 6; beat < 80; ++beat) {
            engine::Random random(seed);
            CircleMovement circle;
            circle.StartTheGame(random);
            for (int frame = 1; !circle.isOver; ++frame) {
                // Taps fall at multiples of the beat without regard to the rope. Fixed seeds and a
                // fixed step make a failing pair of seed and beat repeatable.
                if (frame % beat == 0) circle.hop();
                circle.advance(1.0f / 60, 0, random);
            }
            EXPECT_LT(circle.score, 20) << seed << " " << beat;
        }
}

using ClPlay = Tovani::test::PlayTest;

TEST_F(ClPlay, APauseHoldsTheRingInTheAir) {
    openAndStart("CircleLineMain");
    player.wait(0.5);
    player.tapAt(player.middle());
    player.tapAt(pauseButton);
    player.wait(3);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.35);  // sooner it would be the same tap's echo
    player.tapAt(player.middle());
    EXPECT_FALSE(the<Play>().circle().isOver);
    // The two taps in the middle are the start and one hop, so a score of 1 shows that neither
    // pausing nor resuming counted as a hop.
    EXPECT_EQ(the<Play>().circle().score, 1);
}

}  // namespace Tovani::Game::Boring::CL
