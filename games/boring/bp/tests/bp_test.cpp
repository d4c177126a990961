/*
 * Tests the falling-obstacle game first as bare rules and then as a played scene. The fixture's
 * helper opens the scene, starts a run, drops one chosen wave and reports whether play still goes
 * on at the end. The defended runs are steered by the shared shove move, so they also show that a
 * wave can be survived by hand.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/boring/bp/tests/shove.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Boring::BP {

using namespace engine;

TEST(BpRules, ClocksDropTheirExcessAndWavesStartAtWholeHeights) {
    ObstacleSpawn spawn;
    int points = 0;
    // Forty steps of 0.3 make 12 seconds, yet 10 points are expected: one every fourth step,
    // because the time past the limit is dropped and not carried over.
    for (int frame = 0; frame < 40; ++frame) points += spawn.advance(0.3f).point;
    EXPECT_EQ(points, 10);
    // The expected heights are 12 plus the bubble's height cut towards zero: -3.7 becomes -3 and
    // gives 9, where rounding down would give 8.
    for (auto [bubble, wave] : {std::pair{5.9f, 17.0f}, {-0.5f, 12}, {-3.7f, 9}})
        EXPECT_EQ(obstacles(1, bubble).front().at.y, wave);
}

class BpPlay : public test::PlayTest {
protected:
    /// Whether the bubble outlasts that wave alone.
    bool outlasts(int wave, float gravity, bool defended) {
        open("BubbleProtectorMain");
        user().best_score = 999;  // no record, so no chest in the finger's way
        the<Shell>().startRun();
        player.wait(0.3);
        settings().setFloat("gravity", gravity);
        if (!defended) player.tapAt(player.inWorld({3, -5}));
        the<GameManager>().dropWave(wave);
        // Stops early once the run is lost, so a failed wave does not use up the full 5.6 seconds.
        for (const double end = player.now() + 5.6; player.now() < end && the<Shell>().playing();)
            defended ? shove(player) : player.frame();
        player.letGo();
        return the<Shell>().playing();
    }
};

TEST_F(BpPlay, EveryWaveIsADangerAndCanBeParted) {
    for (int wave = 1; wave <= waveCount; ++wave) {
        EXPECT_FALSE(outlasts(wave, 0.1f, false)) << wave;
        for (float gravity : {0.1f, 0.25f, 0.4f})  // at the start, after one minute and after two
            EXPECT_TRUE(outlasts(wave, gravity, true)) << wave << " at " << gravity;
    }
}

TEST_F(BpPlay, AParkedProtectorWinsNoFruit) {
    for (float height : {-2.0f, -1.2f, 1.0f, 3.5f}) {
        open("BubbleProtectorMain");
        Shell& shell = the<Shell>();
        shell.user().best_score = 999;
        shell.startRun();
        player.wait(0.3);
        player.tapAt(player.inWorld({0, height}));
        EXPECT_TRUE(player.waitFor([&] { return !shell.playing(); }, shell.spec.farm.target)) << height;
    }
}

TEST_F(BpPlay, ALossCountsOnceAndTheNextRunFallsSlowlyAgain) {
    ASSERT_FALSE(outlasts(1, 0.3f, false));
    EXPECT_TRUE(stage().all<Obstacle>().empty());
    ASSERT_TRUE(player.tap("再来一次"));
    EXPECT_EQ(user().play, 1);
    ASSERT_TRUE(player.waitFor([] { return stage().find<Obstacle>(); }));
    player.wait(0.1);
    // The lost run fell at 0.3, so a value of 0.11 shows that the restart brought the gravity back
    // down.
    EXPECT_FLOAT_EQ(the<Obstacle>().body->gravity(), 0.11f);
}

}  // namespace Tovani::Game::Boring::BP
