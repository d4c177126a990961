/*
 * Checks the driving rules on a bare Drive and then the whole game through a simulated player. The
 * rule tests set up cars with place(), step time with advanceFor and compare positions, speeds and
 * states with values worked out from the constants. The play tests go through touches, buttons and
 * settings instead, and look at the GameManager or the user's record for the result.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/racing/zedezadureve/game_manager.h"
#include "games/racing/zedezadureve/tests/pilot.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::ZedezaDureve {

namespace {

// Takes an idle car from the pool, so there must be one left. Kind 0 fixes the length at 4.4,
// which the distances in the tests count on.
CarController& place(Drive& drive, Vec2 at, float speed) {
    CarController& car = *drive.road.traffic.GetRandomCar();
    car.kind = 0, car.position = at, car.speed = speed;
    return car;
}

}  // namespace

TEST(ZedezaRules, TheRoadLeavesAWayThroughButNotStraightOn) {
    for (int seed = 0; seed < 6; ++seed) {
        Drive drive{engine::Random(seed)};
        drive.StartGame(false);
        // A copy, so that half a minute without swipes leaves the drive under test at its start.
        Drive idle = drive;
        advanceFor(idle, 30);
        EXPECT_EQ(idle.state, GameState::GameOver) << seed;
        // Odd seeds keep the cars from turning. GetRandomCar carries stopTurn over, so this also
        // holds for cars that are placed again later.
        for (CarController& car : drive.road.traffic.cars) car.stopTurn = seed % 2;  // as late in a run
        // A point takes half a second, so this is 150 seconds of driving.
        while (drive.score < 300) {
            const int side = wayThrough({drive.road.traffic, drive.player}).value_or(0);
            // The same timing as in Outlook::move: three frames, the swipe, then the other
            // eighteen. With another rhythm the way that was found would not be the way that is
            // driven.
            advanceFor(drive, framesASwipe / 60.0f);
            drive.player.swipe({0.2f * float(side), 0});
            advanceFor(drive, (framesAMove - framesASwipe) / 60.0f);
            ASSERT_EQ(drive.state, GameState::Playing) << seed << " " << drive.score;
        }
    }
}

TEST(ZedezaRules, SwipesChangeLaneOneAtATimeAndBoostForAWhile) {
    Drive drive{engine::Random(1)};
    drive.StartGame(false);
    // Must change nothing, as the run has begun; otherwise the speed would start again at 45 and
    // the checks of the boost would fail.
    drive.StartGame(true);
    PlayerController& car = drive.player;
    EXPECT_EQ(car.swipe({0.05f, 0.05f}).side, 0);
    // From the middle, two swipes reach 4 and 8 and the third finds no lane. The second swipe of a
    // round comes during the turn or, in the last round, again at the edge.
    for (int expected : {1, 1, 0}) {
        EXPECT_EQ(car.swipe({0.2f, 0}).side, expected);
        EXPECT_EQ(car.swipe({0.2f, 0}).side, 0);
        advanceFor(drive, 0.4f);
    }
    EXPECT_EQ(car.position.x, 8);
    // Three rounds of 0.4 seconds make 1.2, with points at 0.5 and 1.0.
    EXPECT_EQ(drive.score, 2);
    EXPECT_TRUE(car.swipe({0, -0.2f}).boost);
    advanceFor(drive, 0.9f);
    EXPECT_FLOAT_EQ(car.currentSpeed, 65);
    advanceFor(drive, 0.6f);
    // The boost holds for one second and then falls by 15 a second. The last step can end slightly
    // under 60, hence the tolerance.
    EXPECT_NEAR(car.currentSpeed, 59.8f, 0.21f);
    EXPECT_FALSE(car.particle);
}

TEST(ZedezaRules, OnlyAScrapeBelowCruisingSpeedIsSurvived) {
    struct Case {
        bool slow;
        Vec2 other;
        GameState after;
    };
    // The first two cars keep level with the player and are touched from the side. The third is 18
    // ahead at 10 against 45: the gap of 13.6 between the bumpers closes in 0.39 seconds, after
    // the lane change of 0.3, so it is hit from behind.
    for (const Case& c : {Case{true, {4, 0}, GameState::Playing},
                          {false, {4, 0}, GameState::GameOver},
                          {true, {4, 18}, GameState::GameOver}}) {
        Drive drive{engine::Random(1)};
        drive.StartGame(c.slow);
        const CarController& other = place(drive, c.other, c.other.y > 0 ? 10 : drive.player.currentSpeed);
        drive.player.swipe({0.2f, 0});
        advanceFor(drive, 0.45f);
        EXPECT_TRUE(other.stopMoving);
        EXPECT_EQ(drive.state, c.after);
    }
}

TEST(ZedezaRules, TrafficOvertakesOnTheFreeSideOrPilesUp) {
    struct Case {
        float lane;
        std::vector<Vec2> beside;
        float endsIn;
    };
    // The car behind sees 15 ahead and soon finds the slow one. At 8 or -8 one side is off the
    // road, and a car level with it blocks a side at 0. In the last case the neighbour is 8
    // further on: the lane looks free sideways but not lengthwise, so the car stays and runs into
    // the slow one after 1.36 seconds.
    for (const Case& c : {Case{8, {}, 4}, {-8, {}, -4}, {0, {{4, 100}}, -4}, {0, {{-4, 100}}, 4}, {8, {{4, 108}}, 8}}) {
        Drive drive{engine::Random(1)};
        const CarController& car = place(drive, {c.lane, 100}, 20);
        const CarController& slow = place(drive, {c.lane, 118}, 10);
        for (Vec2 at : c.beside) place(drive, at, 20);
        advanceFor(drive, 2);
        EXPECT_EQ(car.position.x, c.endsIn);
        EXPECT_EQ(car.stopMoving && slow.stopMoving, c.endsIn == c.lane);
    }
}

using ZedezaPlayTest = Tovani::test::PlayTest;

TEST_F(ZedezaPlayTest, APressDuringALaneChangeBeginsTheNextSwipeAndAReplayStartsSlowly) {
    engine::settings().setInt("ZEDEZADUREVE_KORVU_CURRENT_CHARACTER", 99);
    engine::settings().setInt("SoundPreference", 0);
    openAndStart("ZedezaDureve");
    player.wait(1);
    auto& game = the<GameManager>();
    EXPECT_EQ(game.shell.user().sound, 0);
    EXPECT_EQ(game.drive.state, GameState::Prepare);
    player.drag({{100, 1400}, {300, 1400}}, 0.1);
    // Pressed while the first lane change still runs, but released after its 0.3 seconds, so it
    // counts and leads back to the middle.
    player.drag({{900, 1400}, {700, 1400}}, 0.4);
    player.wait(0.5);
    EXPECT_EQ(game.drive.player.position.x, 0);
    player.swipe(engine::Direction::Up);
    game.drive.road.listPath[4].gold = 0;
    place(game.drive, {0, 60}, 0);
    player.wait(4);
    EXPECT_EQ(game.shell.user().number("gold_coins"), 1);
    player.wait(1);
    ASSERT_TRUE(player.tap("再来一次"));
    player.wait(0.4);
    EXPECT_EQ(the<GameManager>().drive.state, GameState::Playing);
    // A replay starts at 40 plus one step of 5, and the next step is due only after half a second.
    EXPECT_FLOAT_EQ(the<GameManager>().drive.player.currentSpeed, 45);

    player.touch({100, 1700});  // a resting thumb
    // The second finger swipes while the first stays down, and must still move the car by one
    // lane.
    for (float x : {500, 700, 900}) player.touch({x, 1400}, 1), player.frame();
    player.lift(1);
    player.wait(0.5);
    EXPECT_EQ(the<GameManager>().drive.player.position.x, 4);
    player.lift();
    player.key("escape");
    player.wait(1);
    // Read after escape, so that the one play added comes from the tap that follows.
    const int plays = user().play;
    ASSERT_TRUE(player.tap("结算"));
    player.wait(1);
    EXPECT_EQ(user().play, plays + 1);
}

TEST_F(ZedezaPlayTest, TheGarageSellsOnceAndKeepsItsChoiceToItself) {
    open("ZedezaDureve");
    user().set("gold_coins", 15);
    ASSERT_TRUE(player.tap("车库"));
    player.wait(1);
    for (int cars = 0; cars < 5; ++cars) player.tapAt({80, 900}), player.wait(0.6);  // the long way round
    const Vec2 button{540, 1520};
    // The second tap must not take coins again: 15 become 0 and stay there. The choice is stored
    // under the game's own key, and the shared key keeps its 0.
    for (int taps = 0; taps < 2; ++taps) player.tapAt(button), player.wait(0.5);
    EXPECT_EQ(user().number("gold_coins"), 0);
    EXPECT_EQ(engine::settings().getInt("ZEDEZADUREVE_KORVU_CURRENT_CHARACTER"), 1);
    EXPECT_EQ(engine::settings().getInt("KORVU_CURRENT_CHARACTER"), 0);
}

}  // namespace Tovani::Game::ZedezaDureve
