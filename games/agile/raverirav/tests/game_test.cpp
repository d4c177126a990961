/*
 * Tries the rules at fixed frame lengths with a seeded Random, then plays through the shell.
 * open() serves as the oracle: a shot it allows must get out and one it refuses must strike. The
 * play test covers the second between the first hit and the end of the run.
 */
#include <gtest/gtest.h>

#include "games/agile/raverirav/field.h"
#include "tests/games/play_test.h"

using namespace Tovani::Game::Agile::RaverIrav;

constexpr float frame = 1 / 60.0f;

TEST(RingCannonRules, EveryRingCanBePassedAtEverySpeedAndGetsFasterEachFifthPoint) {
    engine::Random random(7);
    GameController controller({2.8125f, 5}, random);
    std::vector<float> speeds;
    // Gives up after 7200 frames, two minutes of play, so a ring that can't be passed fails
    // instead of hanging.
    for (int i = 0; i < 60 * 120 && controller.score() < 45; ++i) {
        // One ball at a time: a point may change the ring, and open() knows nothing of that for a
        // second ball on its way.
        if (controller.balls().empty() && controller.open()) controller.fire();
        const auto events = controller.advance(frame);
        ASSERT_TRUE(events.struck.empty()) << controller.score();
        if (events.faster) speeds.push_back(controller.ring.rotateSpeed);
    }
    // From 50 up by 15 for each of nine levels; 140 + 15 is capped at 150, and the ring goes on
    // changing there.
    EXPECT_EQ(speeds, (std::vector<float>{65, 80, 95, 110, 125, 140, 150, 150, 150}));
}

TEST(RingCannonRules, NoBallSlipsThroughTheCoralInALongFrame) {
    engine::Random random(7);
    GameController controller({2.8125f, 5}, random);
    size_t shots = 0, struck = 0;
    for (int i = 0; i < 600; ++i) {
        if (!controller.open()) controller.fire(), ++shots;
        struck += controller.advance(1 / 20.0f).struck.size();
    }
    // A third of a second carries a ball 5 units, enough for the last shots to land.
    for (int i = 0; i < 20; ++i) struck += controller.advance(frame).struck.size();
    EXPECT_EQ(struck, shots);
}

using RingCannonPlayTest = Tovani::test::PlayTest;

TEST_F(RingCannonPlayTest, AShotAfterTheHitStillCountsAndTheRunIsReportedOnce) {
    openAndStart("RaverIravMain");
    auto& shell = the<Tovani::Game::Shell>();
    auto& controller = the<Field>().controller();
    // Comes within half a second of the start, so no pearl may be fired; the wait of 0.6 s below
    // gets past that gate.
    player.tapAt({540, 1500});
    EXPECT_TRUE(controller.balls().empty());
    player.wait(0.6);
    auto shoot = [&](bool out) {
        ASSERT_TRUE(player.waitFor([&] { return controller.open() == out; }));
        player.tapAt({540, 1500});
        player.wait(0.1);
    };
    while (shell.user().score < 5) shoot(true), player.wait(0.4);
    // Into the coral just before the gap comes, then out, then into the coral again.
    ASSERT_TRUE(player.waitFor([&] { return controller.open(); }));
    ASSERT_TRUE(player.waitFor([&] { return !controller.open(); }));
    // With five points the ring turns at 65 against the cannon's 150, so the gap comes by every
    // 360 / 215 = 1.67 s. After 0.9 s it is near enough for the next two shots to fit into the
    // second after the hit.
    player.wait(0.9);
    shoot(false);
    shoot(true);
    shoot(false);
    ASSERT_TRUE(player.waitFor([&] { return player.sees("新纪录"); }));
    player.wait(2);
    // Five points before the hit and one after it.
    EXPECT_EQ(sent("RaverIravGameOver")["body"]["score"].toInt(), 6);
    EXPECT_EQ(shell.user().play, 1);
    ASSERT_TRUE(player.tap("再来一次"));
    EXPECT_TRUE(player.waitFor([&] { return the<Tovani::Game::Shell>().playing(); }));

    player.wait(0.6);
    ASSERT_TRUE(player.waitFor([&] { return !the<Field>().controller().open(); }));
    player.tapAt({540, 1500});
    player.wait(0.4);
    // The second after the hit isn't over yet, but leaving the app must still count the run.
    the<Tovani::Game::Shell>().onAppPause(true);
    EXPECT_EQ(user().play, 2) << "the run was over";
}
