/*
 * Moves the ninja in fixed steps. CheckMovement turns a press into a new upward speed or a slash,
 * and advance then moves him, tests him against the figures, collects coins and lets the course
 * grow after the camera. Until the first press only time runs. The first death stays, and after it
 * he merely falls.
 */
#include "games/agile/fn/rules.h"

#include "platform/kit/towards.h"

namespace Tovani::Game::Agile::FN {

namespace {

constexpr float gravity = 9.81f * 5, deathPlane = -5, groundCheck = 0.15f, step = 0.3f;

engine::Rect standing(Vec2 feet, Vec2 size) { return {feet.x - size.x / 2, feet.y, size.x, size.y}; }

}  // namespace

FNPlayerController::Act FNPlayerController::CheckMovement(Vec2 viewport) {
    // Even a press that does nothing else, such as one in the lowest fifth, sets him running.
    isTutorialMode = false;
    if (isLose() || viewport.y < 0.2f) return Act::none;
    if (viewport.x <= 0.5f) return Jump() ? Act::jump : Act::none;
    if (!isGrounded) return Act::none;
    Attack();
    return Act::slash;
}

bool FNPlayerController::Jump() {
    if (!isGrounded && !canDoubleJump) return false;
    // A jump from the roof grants one more in the air, and that one uses it up.
    canDoubleJump = isGrounded;
    velocity.y = maxSpeedJump + 30;
    return true;
}

const FNObstacleController* FNPlayerController::inReach() const {
    // The ray is 2 long, but an enemy counts by its drawn width of 2 and is hit from 3 away; a
    // friend, 0.4 wide, only from 2.2.
    const engine::Rect ray{position.x, position.y + size.y / 2, attackRange, 0};
    for (const auto& obstacle : course.obstacles) {
        const Vec2 met = obstacle.isAttackable ? obstacle.drawn : obstacle.size;
        if (!obstacle.isDied() && ray.overlaps(standing(obstacle.position, met))) return &obstacle;
    }
    return nullptr;
}

FNPlayerController::Cue FNPlayerController::cue() const {
    constexpr float slashFrom = 2.6f, jumpFrom = 3.4f, edge = 2, ahead = 4;
    Cue next{.away = ahead};
    const auto consider = [&](Act act, float place, float from) {
        const float away = place - from - position.x;
        // An enemy 5 ahead leaves 2.4 to run, below the limit of 4, so it becomes the cue. With
        // nothing that near, the act stays none.
        if (place > position.x && away < next.away) next = {act, std::max(0.0f, away)};
    };
    for (const auto& obstacle : course.obstacles)
        if (!obstacle.isDied() && obstacle.isAttackable) consider(Act::slash, obstacle.position.x, slashFrom);
        else if (!obstacle.isDied()) consider(Act::jump, obstacle.position.x, jumpFrom);
    for (const Platform& platform : course.platforms)
        if (!platform.bridge) consider(Act::jump, platform.right(), edge);
    return next;
}

void FNPlayerController::Attack() {
    const FNObstacleController* hit = inReach();
    if (!hit) return;
    // inReach gives a const pointer, so its index finds the same figure to change.
    course.obstacles[hit - course.obstacles.data()].diedAt = time;
    if (hit->isAttackable) ++score;
    else Die(Death::wrongKill);
}

void FNPlayerController::Die(Death why) {
    if (!isLose()) death = why;
}

void FNPlayerController::move() {
    velocity.x = isLose() ? 0 : speed;
    // A jump sets 47 upwards; with 10 forwards the whole is cut to length 17, about 3.5 by 16.6.
    // Gravity leaves 15.8, a rise of 0.26 in this step, enough to clear groundCheck.
    if (velocity.y > maxSpeedJump) velocity = velocity.normalized() * maxSpeedJump;
    velocity.y -= gravity * frameTime;
    const Vec2 before = position;
    position += velocity * frameTime;
    // Only someone who was on the ground and is not rising is drawn onto it; otherwise a jump
    // would be pulled back down.
    const bool steps = isGrounded && velocity.y <= 0;
    isGrounded = false;
    for (const Platform& platform : course.platforms) {
        const auto ground = platform.ground(position.x, size.x / 2);
        if (!ground) continue;
        // Too far below to step up, he meets the roof as a wall: coming from its left he is held
        // at the edge and goes on falling.
        if (before.y < *ground - step) {
            const float wall = platform.left() - size.x / 2;
            position.x = before.x <= wall ? wall : position.x;
            continue;
        }
        if (position.y < *ground || (steps && position.y < *ground + step))
            position.y = *ground, velocity.y = std::max(0.0f, velocity.y);
        isGrounded = position.y <= *ground + groundCheck;
    }
}

void FNPlayerController::meet(FNObstacleController& obstacle) {
    if (obstacle.isDied() || isLose()) return;
    // An enemy leapt over alive closes 30% of the distance in each step, so jumping past it ends
    // in caught.
    if (obstacle.isAttackable && position.x > obstacle.position.x + 0.5f) {
        obstacle.chasing = true;
        obstacle.position = engine::mix(obstacle.position, position, 0.3f);
    }
    if (!standing(position, size).overlaps(standing(obstacle.position, obstacle.size))) return;
    if (!obstacle.isAttackable) obstacle.diedAt = time;
    Die(!obstacle.isAttackable ? Death::hitBaby : obstacle.chasing ? Death::caught : Death::hitEnemy);
}

FNPlayerController::Events FNPlayerController::advance() {
    Events events;
    time += frameTime;
    if (isTutorialMode) return events;
    // Kept before move, which works out isGrounded anew.
    const bool flew = !isGrounded;
    move();
    events.landed = flew && isGrounded;
    if (isLose()) return events;

    for (auto& obstacle : course.obstacles) meet(obstacle);
    constexpr float leap = 2;  // a coin may hang behind a friend, and comes along with who leaps over both
    const engine::Rect reach = standing(position - Vec2{0, leap}, size + Vec2{0, leap}).grown(0.4f);
    for (auto& coin : course.coins)
        if (coin.takenAt == never && reach.contains(coin.position(time))) {
            coin.takenAt = time;
            events.coin = coin.position(time);
        }
    if (position.y < deathPlane) Die(Death::fell);
    cameraX = moveTowards(cameraX, position.x + cameraOffset, 0.5f);
    course.follow(cameraX, time);
    return events;
}

}  // namespace Tovani::Game::Agile::FN
