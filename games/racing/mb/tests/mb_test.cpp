/*
 * The first two tests call the rule classes directly with fixed numbers. The others play the whole
 * game through a virtual player, frame by frame, and read the score and the bike's place from
 * GameManager. start() gives each of them a fresh run on a seeded track, and the riding itself
 * comes from the functions in rider.h.
 */
#include <gtest/gtest.h>

#include "games/racing/mb/tests/rider.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Racing::MB {
namespace {

TEST(MbRules, TheAirDampsEverySpinAndTheSlowestMost) {
    const AirControl air;
    // The pairs lie close to the steps of the rule: 10.9 still gives -5 while 11 gives -15, and
    // the slow -0.4 gets 50, more than the 45 for -50.5.
    for (auto [spin, torque] :
         {std::pair{7.9f, -5}, {-0.4f, 50}, {10.9f, -5}, {11, -15}, {-50.5f, 45}, {-55, 50}, {0, 0}})
        EXPECT_EQ(air.torque(spin), torque) << spin;
    EXPECT_EQ(AirControl{.isGrounded = true}.torque(30), 0);
}

TEST(MbRules, TheMotorAddsToTheWheelAndStopsOneThatTurnsAgainstIt) {
    MotorController motor{.acceleration = 4, .maxSpeed = 10, .automaticAccelerate = true};
    const auto step = [&](float wheel, bool grounded, MobileInput buttons) {
        motor.GetInputs(0, 0, grounded);
        motor.MotorOnInput(buttons);
        motor.Motor(wheel, buttons);
        return motor.motorSpeed;
    };
    // The motor keeps its speed from step to step, so the order counts. Each step adds 4 in the
    // wheel's direction until -112, the first value more than maxSpeed beyond the wheel's -100.
    for (float expected : {-104, -108, -112, -112}) EXPECT_EQ(step(-100, true, {.IsBraking = true}), expected);
    EXPECT_EQ(step(-100, false, {.IsBraking = true}), 0);
    EXPECT_EQ(step(0, false, {.IsBraking = true}), 4);
    step(50, false, {});
    EXPECT_FALSE(motor.useMotor);
}

class MbPlay : public test::PlayTest {
protected:
    GameManager& start(uint64_t seed) {
        // Fingers left down by an earlier run are lifted first. The seed is set after the wait,
        // right before opening, so that draws made meanwhile cannot change the track.
        player.letGo();
        player.wait(3);
        engine::dice().seed(seed);
        open("RuzazovuRureMain");
        EXPECT_TRUE(player.tap("开始"));
        player.wait(0.5);
        return the<GameManager>();
    }
};

TEST_F(MbPlay, TheTrackCanBeRiddenBeyondItsFirstStretch) {
    for (uint64_t seed : {1, 8, 11}) {  // the last two have high walls at the top of steep rises
        // Each compiler's bike bounces a little differently: who falls at a wall takes to the line at another moment.
        std::int64_t score = 0;
        // Up to nine tries, with the line thrown from 12.5 down to 8.5 units before a wall.
        for (float early = 12.5f; early > 8 && score < 125; early -= 0.5f) {
            GameManager& game = start(seed);
            for (int frame = 0; frame < 14000 && game.shell.playing() && score < 125; ++frame) {
                rideReaching(player, early);
                score = game.shell.user().score;
            }
        }
        EXPECT_GE(score, 125) << seed;
    }
}

TEST_F(MbPlay, TheThrottleAloneDoesNotWinAndACrashCountsOnce) {
    GameManager& game = start(1);
    player.touch(player.at(*game.throttle));
    player.wait(30);
    EXPECT_GE(game.shell.user().score, 4);
    EXPECT_LT(game.shell.user().score, game.shell.spec.farm.target);
    player.lift();
    for (int i = 0; i < 300 && game.shell.playing(); ++i) somersault(player);
    player.wait(4);
    EXPECT_TRUE(player.sees("再来一次"));
    EXPECT_EQ(game.shell.user().play, 2);  // one at the start and one at the end
}

TEST_F(MbPlay, ABikeThatStandsAtAWallCanStillGetOver) {
    for (uint64_t seed : {1, 3}) {
        GameManager& game = start(seed);
        // Remembers the foot of the first wall, since ahead() moves on once it is passed. Before a
        // wall is known, 99 counts as far away; behind it the result is negative.
        auto way = [&, wall = 0.0f]() mutable {
            if (game.ahead().wallHeight > 0 && wall == 0) wall = game.ahead().wallFoot.x;
            return wall == 0 ? 99 : wall - game.player->place().x;
        };
        for (int frame = 0; frame < 1500; ++frame, player.frame()) {
            // Short bursts of throttle below speed 3, and none within 2.8 of the wall, let the
            // bike roll up and stand there.
            if (way() > 2.8f && game.player->velocity().x < 3) player.touch(player.at(*game.throttle));
            else player.lift();
        }
        ASSERT_LT(way(), 4) << seed;
        for (int frame = 0; frame < 900 && game.shell.playing() && way() > -10; ++frame) ride(player);
        EXPECT_LE(way(), -10) << seed;
    }
}

TEST_F(MbPlay, ItWaitsForATouchAndACancelledTouchOrAPauseLetsTheLineGo) {
    GameManager& game = start(1);
    player.tapAt(pauseButton);
    ASSERT_TRUE(player.tap("继续"));
    player.wait(0.5);
    // Neither the pause nor the tap that resumes may count as the touch that starts the ride.
    EXPECT_FALSE(game.player->released());
    for (bool paused : {false, true}) {
        engine::Input::feed({engine::TouchEvent::Down, 0, {900, 1400}});
        player.wait(0.1);
        EXPECT_TRUE(game.player->grappling().holding());
        if (paused) player.key("escape");
        else engine::Input::feed({engine::TouchEvent::Cancel, 0, {900, 1400}});
        player.wait(0.1);
        EXPECT_FALSE(game.player->grappling().holding());
    }
}

}  // namespace
}  // namespace Tovani::Game::Racing::MB
