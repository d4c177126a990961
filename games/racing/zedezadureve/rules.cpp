/*
 * Turns swipes into lane changes and boosts, and plays a run from its start to the crash that ends
 * it. Drive::advance steers and drives the player, counts points and gold, moves the road, and
 * last tests the cars against the player's box, so contact is judged after both have moved. The
 * speed and health in PlayerController decide in crashInto whether the run goes on.
 */
#include "games/racing/zedezadureve/rules.h"

namespace Tovani::Game::ZedezaDureve {

PlayerController::Swiped PlayerController::swipe(Vec2 way) {
    if (!finishTurn()) return {};
    sinceRelease = 0;
    Swiped done{.boost = std::fabs(way.y) >= verticalThresholdSwipe};
    if (done.boost) {
        particle = true;
        currentSpeed += increaseSpeedFactor * frameTime;
    }
    // Rounded, so that a small error in x can't spoil the test against outerLane: from 4 a swipe
    // right may go to 8, from 8 it would need 12 and is refused.
    const float side = way.x > 0 ? 1 : -1, start = std::nearbyint(position.x);
    if (std::fabs(way.x) > horizontalThresholdSwipe && std::fabs(start + side * laneWidth) <= outerLane) {
        turn = {start, side * laneWidth, turnTime, std::fabs(start) < outerLane ? side * rotateAngle : 0};
        done.side = int(side);
    }
    return done;
}

void PlayerController::climbFromInitialSpeed() {
    currentSpeed = initialSpeed;
    IncreaseCurrentSpeed();
}

// From 40 this gives 45, then at half-second steps 50, 55 and 60. The call after that finds
// playerSpeed reached and ends the steps.
void PlayerController::IncreaseCurrentSpeed() {
    untilIncrease = currentSpeed < playerSpeed ? std::optional(0.5f) : std::nullopt;
    currentSpeed = untilIncrease ? currentSpeed + increaseSpeedFactor * frameTime : playerSpeed;
}

void PlayerController::steer(float dt) {
    if (turn.running()) position.x = turn.advance(dt);
}

void PlayerController::drive(float dt) {
    position.y += currentSpeed * dt;
    if (untilIncrease && (*untilIncrease -= dt) < 1e-4f) IncreaseCurrentSpeed();
    if ((sinceRelease += dt) < 1) return;
    // This is 15 a second, so a boost from 60 to 65 wears off in about a third of a second.
    if (currentSpeed > playerSpeed) currentSpeed -= increaseSpeedFactor * dt / 10;
    else particle = false;
}

void Drive::StartGame(bool isRestart) {
    if (state != GameState::Prepare) return;
    state = GameState::Playing;
    player.currentSpeed = playerSpeed;
    if (isRestart) player.climbFromInitialSpeed();
}

Drive::Events Drive::advance(float dt) {
    Events events;
    if (state != GameState::GameOver) player.steer(dt);
    if (state == GameState::Playing) {
        player.drive(dt);
        if ((untilPoint -= dt) < 1e-4f) untilPoint += 0.5f, ++score;
        for (Path& piece : road.listPath)
            if (piece.gold && player.box().grown(1).contains({*piece.gold, piece.z})) piece.gold.reset(), ++events.gold;
    }
    road.advance(dt, player.box());
    for (CarController& car : road.traffic.cars) {
        if (!car.onRoad() || !car.box().overlaps(player.box())) continue;
        if (state == GameState::Playing && !events.struck) crashInto(car, events);
        else car.AddForce(car.position - player.position);
    }
    return events;
}

// The impulse is that of two equal cars along the axis on which they overlap least.
void Drive::crashInto(CarController& car, Events& events) {
    constexpr float carMass = 0.5f;
    // The closing speed has to be taken before AddForce, which makes the car's velocity zero.
    const Vec2 apart = car.position - player.position, closing = player.velocity() - car.velocity();
    const Vec2 touching = (car.box().size() + player.box().size()) / 2;
    const bool sideways = touching.x - std::fabs(apart.x) < std::min(touching.y - std::fabs(apart.y), 0.4f);
    // A lane change closes at 4 / 0.3, about 13.3, and costs 3.3 of the 5 health. Running at 45
    // into a car that does 20 costs 6.25.
    player.initialHealth -= carMass / 2 * std::fabs(sideways ? closing.x : closing.y);
    car.AddForce(apart);
    car.thrown = true;
    events.struck = &car;
    events.died = player.initialHealth <= 0 || player.currentSpeed >= playerSpeed;
    if (!events.died) return;
    state = GameState::GameOver;
    player.particle = false;
}

}  // namespace Tovani::Game::ZedezaDureve
