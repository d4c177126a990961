/*
 * Runs the throw and its outcome without drawing or sound. Fire moves the waiting ball into
 * flying; advance then steps every ball in small slices against rim, star, basket and floor, and
 * brings on the next ball and the clock. What happened is queued as events until the caller takes
 * them. Once over is set, basket, scoring and clock stop, while ended balls fly on briefly before
 * they are erased.
 */
#include "games/boring/bb/rules.h"

#include "platform/kit/towards.h"

#include <cstdio>

namespace Tovani::Game::Boring::BB {

using namespace engine;

namespace {

constexpr float force = 10, mass = 0.0146f, throwSpeed = force * 0.02f / mass, gravity = 9.81f * 1.5f;
constexpr float sideDrag = 1;  // the ball flies into the depth; a degree of aim must not cost a hoop's width
constexpr float rimRadius = 0.05f, bounciness = 0.5f;

/// True once it is there.
bool approach(Vec2& at, Vec2 target, float way) {
    at = moveTowards(at, target, way);
    return distance(at, target) < 0.01f;
}

}  // namespace

// Only the angle counts, not the length. 80 to 110 degrees pass unchanged; 45 becomes 80, but 150
// becomes 100, not 110.
Vec2 throwDirection(Vec2 pull) {
    const float a = angleOf(pull);
    return a > 110 ? Vec2{1, 0}.rotated(100) : a < 80 ? Vec2{1, 0}.rotated(80) : pull.normalized();
}

std::string clockText(float seconds) {
    const int hundredths = static_cast<int>(std::max(0.0f, seconds) * 100);
    char text[24];
    std::snprintf(text, sizeof text, "%02d,%02d", hundredths / 100, hundredths % 100);
    return text;
}

void Basket::move(PlayMode mode, float seconds) {
    const float way = speed * seconds;
    // Slides right at 1 unit a second and jumps from 1.9 back to -1.9, so a full pass takes 3.8
    // seconds.
    if (mode == PlayMode::Sliding) {
        if (approach(at, des1, way)) at = des2;
    } else if (!allowMoving) {
        approach(at, centerDes, way);
    } else if (approach(at, Destination[currentDestination], way)) {
        const int limitDes = mode == PlayMode::TimeChallenge ? 3 : 2;
        currentDestination = (currentDestination + 1) % limitDes;
    }
}

void Ball::Fire(Vec2 direction) {
    velocity = direction * throwSpeed;
    spin = direction.x > 0 ? -300 : 300;
}

void Ball::fly(float seconds) {
    velocity.x -= velocity.x * sideDrag * seconds;
    velocity.y -= gravity * seconds;
    at += velocity * seconds;
    angle += spin * seconds;
    radius = mix(radius, farRadius, 3 * seconds);
    // Never goes back to false, so a ball thrown up by the rim still meets it.
    falling = falling || velocity.y < 0;
}

bool Court::pulledEnough(Vec2 finger) const {
    // Needs more than 2.9 / 1.5, about 1.93 units.
    return waiting && distance(waiting->at, finger) * mulDistaceDrag > allowFireDistance;
}

void Court::Fire(Vec2 finger) {
    if (!waiting || over) return;
    isRunning = Mode == PlayMode::TimeChallenge;
    waiting->Fire(throwDirection(finger - waiting->at));
    flying.push_back(*std::exchange(waiting, {}));
    spawnDelay = 0.5f;
}

// Only marks the balls: this is also called while advance loops over flying, so nothing may be
// erased here.
void Court::GameOver() {
    over = true;
    isRunning = false;
    for (Ball& ball : flying) ball.end = true;
}

void Court::advance(float seconds) {
    // In a frame of a sixtieth of a second a fresh throw moves 0.23 units; a quarter of that,
    // 0.06, does not leap the 0.2 deep zone in which step counts a basket.
    constexpr int slices = 4;
    for (int i = 0; i < slices; ++i) {
        if (!over) basket.move(Mode, seconds / slices);
        for (Ball& ball : flying) step(ball, seconds / slices);
    }
    std::erase_if(flying, [](const Ball& ball) { return ball.sinceEnd > 0.2f; });
    if (star && star->collected && approach(star->at, starCounter, 3 * seconds)) star.reset();

    if (waiting) waiting->age += seconds;
    else if ((spawnDelay -= seconds) <= 0) waiting = Ball{{dice->pick(SpawnPoint), spawner.y}};

    if (!isRunning) return;
    timeLeft -= seconds;
    basket.allowMoving = timeLeft <= timerToMove;
    if (timeLeft > 0) return;
    // Clears isRunning, so timeUp is reported once.
    GameOver();
    events.push_back({Event::timeUp});
}

void Court::step(Ball& ball, float seconds) {
    ball.fly(seconds);
    if (ball.end) ball.sinceEnd += seconds;
    if (ball.end || !ball.falling) return;
    for (float side : {-hoopRadius, hoopRadius}) bounceOff(ball, basket.at + Vec2{side, 0});

    if (star && !ball.metStar && ball.at.y >= star->at.y && distance(ball.at, star->at) < farRadius + 0.3f) {
        ball.metStar = star->collected = true;
        events.push_back({Event::star, star->at});
    }
    const Vec2 off = ball.at - basket.at;
    if (ball.velocity.y < 0 && off.y < -0.1f && off.y > -0.3f && std::fabs(off.x) < hoopRadius) {
        count(ball);
    } else if (ball.at.y < failHeight) {
        ball.velocity.y *= -0.4f;
        GameOver();
        events.push_back({Event::miss, ball.at});
    }
}

void Court::bounceOff(Ball& ball, Vec2 rim) {
    const float reach = farRadius + rimRadius;
    if (distance(ball.at, rim) >= reach) return;
    Vec2 normal = (ball.at - rim).normalized();
    if (std::fabs(normal.x) < 0.05f) normal = normal.rotated(rim.x < basket.at.x ? -6 : 6);  // never balances on it
    ball.at = rim + normal * reach;
    // Any touch costs isPerfect, but only a ball still moving inwards is turned: one coming in at
    // 4 leaves at 2.
    ball.isPerfect = false;
    const float into = -dot(ball.velocity, normal);
    if (into <= 0) return;
    ball.velocity += normal * into * (1 + bounciness);
    ball.spin = -ball.velocity.x * 140;
    if (into > 0.8f) events.push_back({Event::bounce, rim});
}

void Court::count(Ball& ball) {
    ball.end = true;
    ball.velocity = {(basket.at.x - ball.at.x) * 4, -3.5f};  // the net gathers it
    if (ball.isPerfect) {
        score += combo;
        // At combo 3 the score gains 3, the event reports 3, and combo becomes 4.
        events.push_back({Event::perfect, ball.at, combo++});
    } else {
        combo = 1;
        ++score;
        // Pays 0.05 on reaching exactly 20 and 0.001 beyond.
        events.push_back({Event::basket, ball.at, 1, score == 20 ? 0.05f : score > 20 ? 0.001f : 0});
    }
    SpawnTheStar();
}

void Court::SpawnTheStar() {
    // One star at a time; a draw of 20 or more brings none.
    if (star || dice->range(0, 100) >= percentShowStar) return;
    const int aside = Mode == PlayMode::Sliding ? dice->range(-2, 2) : 0;
    star = Star{Basket::centerDes + Vec2{static_cast<float>(aside), 0.5f}};
}

}  // namespace Tovani::Game::Boring::BB
