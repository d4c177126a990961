/*
 * Checks the desert's rules by stepping GameControl directly, without a scene. One test follows
 * speed and gap width over a long flight, the other what a crash sets off.
 */
#include <gtest/gtest.h>

#include "app/play/flight_player.h"
#include "games/crackpot/rb/desert.h"

namespace Tovani::Game::Crackpot::RB {

using Flight::GameControl;

TEST(RbRules, EveryPassBurstsItsColumnAndQuickensWhileGapsWidenToTheirLimit) {
    GameControl control(rules, 1);
    app::Pilot pilot;
    const auto extremes = [](int index) { return index % 2 ? -1 : 3.5f; };
    // The gap grows by 0.02 a point, 1.02 + 0.02 * 10 = 1.22, and reaches 1.6 at 29 points, where
    // it stays.
    for (auto [score, halfGap] : {std::pair{0, 1.02f}, {10, 1.22f}, {29, 1.6f}, {150, 1.6f}}) {
        pilot.fly(control, score, extremes);
        ASSERT_EQ(control.score, score);
        EXPECT_TRUE(control.pool.columns.empty());
        EXPECT_NEAR(control.scrollSpeed, -2.5f - 0.1f * score, 0.01f);
        // The probe works on a copy, so the flight itself goes on undisturbed to the next score.
        GameControl next = control;
        next.revive();
        // Makes the next column due at once.
        next.pool.timeSinceLastSpawned = 3;
        next.advance(0.01f, false);
        EXPECT_NEAR(next.pool.columns.at(0).halfGap, halfGap, 0.001f);
    }
}

TEST(RbRules, TheDeadBirdFallsThroughWhatItStruckAndScoresNoMore) {
    GameControl control(rules, 1);
    control.OnPlay();
    control.pool.columns.push_back({{Flight::Bird::x + 0.1f, -0.5f}, 1, 1});  // the bird is in its upper pipe
    int strikes = 0, bursts = 0;
    // Two seconds of steps, with a flap asked for in each but the first, which a dead bird must
    // ignore.
    for (int frame = 0; frame < 120; ++frame)
        for (auto& event : control.advance(1 / 60.0f, frame > 0))
            strikes += event.kind == Flight::Event::struck, bursts += event.kind == Flight::Event::burst;
    EXPECT_EQ(strikes, 1);
    EXPECT_EQ(bursts, 1);
    EXPECT_EQ(control.score, 0);
    EXPECT_NEAR(control.bird.y, Flight::groundHeight + Flight::Bird::radius, 0.01f);
}

}  // namespace Tovani::Game::Crackpot::RB
