/*
 * Checks the rules on bare runs without a screen, then the shop and the touch steering in the
 * played game. The rule tests mostly start from emptyField(), which has no spawn groups, so that
 * only what a test puts there can meet the player.
 */
#include <gtest/gtest.h>

#include "engine/data/settings.h"
#include "games/racing/ecc/chase.h"
#include "tests/games/advance.h"
#include "tests/games/play_test.h"

namespace Tovani::Game::Racing::ECC {

namespace {

ECCGameController emptyField(const ECCCar& car = {}) {
    ECCGameController run{engine::Random(1)};
    run.spawnGroups.clear();
    run.StartGame(car);
    return run;
}

ECCCar parked(Vec2 position, float health) {
    return {.health = health, .speed = 0, .rotateSpeed = 0, .position = position, .healthMax = health};
}

}  // namespace

// Of the 1.45 s only about the last 0.45 steer, which brings the car to some 90 degrees. The time
// has passed 1 but not 2, hence one point.
TEST(EccRules, SteeringAndScoreBeginAfterASecond) {
    auto run = emptyField();
    advanceFor(run, 0.95f, 1);
    EXPECT_EQ(run.playerObject.yaw, 0);
    EXPECT_EQ(run.score, 0);
    advanceFor(run, 0.5f, 1);
    EXPECT_NEAR(run.playerObject.yaw, 90, 4);
    EXPECT_GT(run.playerObject.position.x, 2);
    EXPECT_EQ(run.score, 1);
}

// Both cars strike at once and again after 2 s: the chaser goes from 2 over 1 to 0, the player
// from 10 over 9 to 8. The wreck is gone within 0.8 s more, before a third blow falls due.
TEST(EccRules, EachCarDealsItsDamageOnceInTwoSecondsAndAWreckPaysOnce) {
    auto run = emptyField({.speed = 0});
    run.chasers = {parked({1, 0}, 2)};
    advanceFor(run, 1.9f, 0);
    EXPECT_EQ(run.playerObject.health, 9);
    EXPECT_EQ(run.chasers.at(0).health, 1);
    advanceFor(run, 3, 0);
    EXPECT_TRUE(run.chasers.empty());
    EXPECT_EQ(run.playerObject.health, 8);
    EXPECT_EQ(run.cash, 1);
}

// The first chaser and the player destroy each other in one exchange. That ends the game, so the
// second chaser and the bale can't wreck the player again. The chaser's own wreck follows later:
// two wrecks, no cash.
TEST(EccRules, TwoBlowsInOneStepDestroyThePlayerOnceAndLaterWrecksPayNothing) {
    auto run = emptyField({.health = 1, .speed = 0});
    run.chasers = {parked({1, 0}, 1), parked({-1, 0}, 5)};
    run.obstacles = {{.at = {}}};
    run.obstacles[0].radius = 0.1f;
    advanceFor(run, 1, 0);
    EXPECT_TRUE(run.isGameOver);
    EXPECT_EQ(run.destroy_car, 2);
    EXPECT_EQ(run.cash, 0);
}

TEST(EccRules, AChaserTurnsAwayFromWhatItsFeelersMeetAndElseTowardsItsTarget) {
    struct Case {
        Vec2 player;
        float steering;
    };
    // The first two players stand before one feeler each, the third between them. (6, 6) is 45
    // degrees off, more than the chaseAngle of 20; (1, 9) is only about 6 degrees off and out of
    // the feelers' reach.
    for (const Case& c : {Case{{1, 3}, -1}, {{-1, 3}, 1}, {{0, 3}, 0}, {{6, 6}, 1}, {{-6, -6}, -1}, {{1, 9}, 0}}) {
        const auto run = emptyField({.position = c.player});
        EXPECT_EQ(run.steeringOf({.chaseAngle = 20, .targetPosition = c.player}), c.steering) << c.player.x;
    }
}

// 8 + 5 is capped at 10, yet the whole 5 goes to the cash. Mud then takes 0.1 in some 50 steps;
// the tolerance allows one step more or less.
TEST(EccRules, OnlyThePlayerCollectsAndMudCostsHealthInEveryStep) {
    auto run = emptyField({.speed = 0});
    run.playerObject.health = 8;
    run.chasers = {parked({9, 0}, 1)};
    run.items = {{.touchFunction = ECCItem::ChangeHealth, .functionParameter = 5}, {.at = {{9, 0}}}};
    advanceFor(run, 0.1f, 0);
    EXPECT_EQ(run.playerObject.health, 10);
    EXPECT_EQ(run.cash, 5);
    EXPECT_EQ(run.items.size(), 1u);
    run.obstacles = {{.kind = ECCObstacle::mud, .damage = 0.1f}};
    advanceFor(run, 0.5f, 0);
    EXPECT_NEAR(run.playerObject.health, 5, 0.11f);
}

TEST(EccRules, ACarKeepsItsHeightWhereTheGroundEnds) {
    auto run = emptyField();
    run.terrain = [](Vec2 at) { return at.y < 5 ? std::optional(2.0f) : std::nullopt; };
    advanceFor(run, 1, 0);
    EXPECT_FLOAT_EQ(run.playerObject.height, 2.1f);
}

TEST(EccRules, DrivingRoundInBlindCirclesDoesNotWinTheFruit) {
    int wins = 0;
    for (int seed = 0; seed < 24; ++seed) {
        ECCGameController run{engine::Random(seed)};
        run.StartGame({.speed = 9});
        // The comparison serves as steering, 0 or 1: the car turns during the first 5, 8 or 11 of
        // every 20 frames, depending on the seed.
        for (int frame = 0; !run.isGameOver; ++frame) run.advance(1 / 60.0f, frame % 20 < 5 + seed % 3 * 3);
        wins += run.cash >= findByDappid("darirerAvaZidiz")->farm.target;
    }
    EXPECT_LE(wins, 1);
}

using EccPlayTest = Tovani::test::PlayTest;

// From the free tractor, left wraps round to the car for 1000$, which 230 can't buy. Two steps
// right pass the tractor and reach the pickup, which leaves 130.
TEST_F(EccPlayTest, TheCashOfARunBuysACarOnceWhichTheNextRunDrives) {
    openAndStart("darirerAvaZidiz");
    player.wait(0.5);
    ECCGameController& run = the<Chase>().run;
    run.cash = 230;
    run.obstacles = {{.damage = 10, .at = {run.playerObject.position}}};
    player.wait(6);
    for (int i = 0; i < 8 && !player.sees("GO!"); ++i) player.tap("车库"), player.wait(1);
    ASSERT_TRUE(player.sees("230$")) << player.texts();

    player.key("left");
    player.wait(0.5);
    ASSERT_TRUE(player.tap("1000$"));
    for (int i = 0; i < 2; ++i) player.key("right"), player.wait(0.7);
    EXPECT_EQ(engine::settings().getInt("CurrentCar"), 0);
    ASSERT_TRUE(player.tap("100$"));
    ASSERT_TRUE(player.tap("GO!"));
    player.wait(0.5);
    EXPECT_EQ(engine::settings().getInt("Pickup(Copy)"), 1);
    EXPECT_EQ(user().number("gold_coins"), 130);
    EXPECT_EQ(user().number("cash"), 0);
    EXPECT_EQ(the<Chase>().run.playerObject.model, ECCCar::pickup);

    player.hold({540, 1000}, 1);  // the very middle is left
    EXPECT_LT(the<Chase>().run.playerObject.yaw, -30);
    const auto steers = [&] { return player.wait(0.1), the<Chase>().run.playerDirection; };
    player.touch({900, 1000}, 1);
    EXPECT_EQ(steers(), 1);
    player.touch({200, 1000}, 0);
    EXPECT_EQ(steers(), 1) << "the first of two thumbs steers";
    player.lift(1);
    EXPECT_EQ(steers(), -1);
}

}  // namespace Tovani::Game::Racing::ECC
