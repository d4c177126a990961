/*
 * Checks the hillside rules directly on a controller, then the whole game through simulated
 * touches. The rule tests advance hops with Leap() and compare places, landings and scores; two of
 * them first clear the inner cubes so that the path is known. The play tests cover settings, the
 * character arrows and the wait before a first run.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/agile/vuz/game_manager.h"
#include "games/agile/vuz/tests/pilot.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Agile::VUZ {

namespace {

using Judged = VUZPlayerController::Landing;

// The ball must be alive: a dead one returns `none` each time and this loop would never end.
Judged hop(VUZPlayerController& ball) {
    for (;;)
        if (const Judged landing = ball.Leap(0.1f); landing != Judged::none) return landing;
}

// The end cubes stay vacant and the score stays at 1 from the starting cube. Rows added later are
// random again.
VUZPlayerController onBareTurf() {
    VUZPlayerController ball{engine::Random(1)};
    for (auto& wave : ball.spawner.myWaves)
        std::fill(wave.myCubes.begin() + 1, wave.myCubes.end() - 1, VUZTheTerrian{});
    return ball;
}

}  // namespace

TEST(VuzRules, ThereIsAlwaysAWayDown) {
    for (int seed = 0; seed < 30; ++seed) {
        VUZPlayerController ball{engine::Random(seed)};
        while (ball.score < 300) {
            // The pilot looks ahead before each hop, so a death means that the rows offered no way
            // down.
            if (mustTurn(ball)) ball.tap();
            hop(ball);
            ASSERT_FALSE(ball.dead) << seed;
            ASSERT_EQ(ball.spawner.myWaves.size(), 20u);
            // Two vacant ends and at most two inner holes.
            ASSERT_LE(std::ranges::count(ball.spawner.myWaves.back().myCubes, true, &VUZTheTerrian::vacant), 4);
        }
    }
}

TEST(VuzRules, ATapTurnsTheNextHopAndASpringDoublesIt) {
    auto ball = onBareTurf();
    ball.spawner.at({1, -1}).isOwningASpring = true;
    // Lies halfway along the double hop from {1, -1} to {3, 1}; the ball must pass over it
    // unharmed.
    ball.spawner.at({2, 0}).tree = true;
    ball.Leap(0.1f);
    ball.tap();
    hop(ball);
    EXPECT_EQ(ball.place, (Place{1, -1}));
    // A double hop takes 0.7 seconds. The surplus of the hop before is dropped, otherwise 0.69
    // would already land.
    EXPECT_EQ(ball.Leap(0.69f), Judged::none);
    EXPECT_EQ(ball.Leap(0.02f), Judged::ground);
    EXPECT_EQ(ball.place, (Place{3, 1}));
    EXPECT_EQ(ball.score, 3);
}

TEST(VuzRules, ARefillClosesInnerHolesOnlyAndATreeComesBeforeIt) {
    auto ball = onBareTurf();
    ball.spawner.at({1, -1}).refill = true;
    ball.spawner.at({2, -2}).vacant = true;
    // Copied before the first hop, so both balls face the same refill.
    auto blocked = ball;
    EXPECT_EQ(hop(ball), Judged::refill);
    // Always to the left: {2, -2}, the closed hole, then on to {5, -5}. The next place, {6, -6},
    // is an end cube and stays vacant.
    for (int i = 0; i < 4; ++i) EXPECT_EQ(hop(ball), Judged::ground);
    EXPECT_EQ(hop(ball), Judged::vacant);
    blocked.spawner.at({1, -1}).tree = true;
    EXPECT_EQ(hop(blocked), Judged::tree);
    // Still the starting point alone: the tree ended the run before the cube could score.
    EXPECT_EQ(blocked.score, 1);
}

using VuzPlayTest = Tovani::test::PlayTest;

TEST_F(VuzPlayTest, TheSharedMuteKeyRulesAndTheArrowsWrap) {
    engine::settings().setInt("MutePreference", 1);
    open("ZezodOdezIziVovoMain");
    player.wait(1);
    auto& game = the<VUZGameManager>();
    EXPECT_EQ(game.shell.user().sound, 0);
    game.shell.user().sound = 1;
    player.tapAt(player.at(the<look::Panel>(), {-320, the<look::Panel>().object().size().y / 2 - 350}));
    // The stored value has the opposite sense: 1 went with sound 0, and sound 1 is written back as
    // -1.
    EXPECT_EQ(engine::settings().getInt("MutePreference"), -1);
    EXPECT_EQ(game.index, 7);
}

TEST_F(VuzPlayTest, ANewcomersFirstRunWaitsForTheFirstTouch) {
    openAndStart("ZezodOdezIziVovoMain");
    // Far longer than a hop takes, so an unprompted start would have shown by now.
    player.wait(6);
    auto& game = the<VUZGameManager>();
    EXPECT_TRUE(game.shell.playing());
    player.tapAt(player.middle());
    EXPECT_TRUE(player.waitFor([&] { return game.shell.user().score > 1; }));
}

}  // namespace Tovani::Game::Agile::VUZ
