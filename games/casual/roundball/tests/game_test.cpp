/*
 * Checks the spacing of the spikes and the rhythm of the bounces on the bare rules, then plays a
 * whole first run through the scenes. That last test follows the sound switch, the wait for a
 * turn, the death and the dusk that clears for the result.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "engine/sound/sound.h"
#include "games/casual/roundball/game_manager.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Casual::RoundBall {

TEST(RoundBallRules, SpikesGrowInNumberAndKeepTheirDistance) {
    engine::Random random;
    struct Case {
        int score;
        size_t count;
        float least, most;
    };
    // Scores 2 and 3 lie on both sides of a step in the count. At 81 the usual bounds change
    // places, hence the narrow range around 11.
    for (Case c : {Case{2, 5, 41.7f, 72}, {3, 6, 35.7f, 60}, {8, 7, 31.2f, 51}, {81, 32, 10.99f, 11.24f}}) {
        const auto angles = spikeAngles(c.score, random);
        EXPECT_EQ(angles.size(), c.count);
        float before = 0;
        for (float angle : angles) {
            EXPECT_GE(angle - before, c.least);
            EXPECT_LE(angle - std::exchange(before, angle), c.most);
        }
    }
}

TEST(RoundBallRules, TheBallStaysInsideAndLeavesTimeToReact) {
    for (uint64_t seed = 0; seed < 20; ++seed) {
        Wheel wheel(seed);
        float lastHit = 0;
        while (wheel.time < 30) {
            // Cleared before every step, so that no spike ends the flight during the 30 s.
            wheel.spikes.clear();
            if (wheel.advance(1 / 60.0f, static_cast<int>(seed % 3) - 1).wallHit) {
                // The flattest rebound, 32 degrees, crosses 3.73 units at about 2.9 a second,
                // which takes 1.28 s. Turns of -1, 0 and 1 are spread over the seeds.
                ASSERT_GT(wheel.time - std::exchange(lastHit, wheel.time), 1.2f);
            }
            ASSERT_LT(wheel.time - lastHit, 3);
            ASSERT_LT(wheel.ball.length(), PlatformRadius);
        }
    }
}

using RoundBallPlay = test::PlayTest;

TEST_F(RoundBallPlay, TheSwitchSilencesTheBallAndTheDuskClearsForTheResult) {
    engine::settings().setInt(audioKey, 0);
    openAndStart("RoundBallHome");
    ASSERT_TRUE(player.waitFor([&] { return scene() == "RoundBallMain"; }));
    player.wait(9);
    EXPECT_LT(the<GameManager>().run().time, 2) << "a first run waits for the first turn";
    player.tapAt(player.middle());
    ASSERT_TRUE(player.waitFor([&] { return !the<GameManager>().run().Alive; }, 120));
    for (auto& played : engine::sounds().lastPlayed()) EXPECT_TRUE(played.name != "wall" && played.name != "fail");
    // Covers the 1.8 s that GameOver gives endRun and the 1.25 s at most that the dusk needs to
    // clear.
    player.wait(3.5);
    EXPECT_TRUE(player.sees("再来一次"));
    EXPECT_EQ(the<Fading>().alpha, 0);
}

}  // namespace Tovani::Game::Casual::RoundBall
