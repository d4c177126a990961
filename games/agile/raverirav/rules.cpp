/*
 * Moves ring, cannon and balls in small equal steps and reports what got out and what struck. A
 * ball's fate is settled by Ring::meets(), which open() uses too in order to try a shot ahead of
 * time. Points are counted here, and every fifth one brings a new ring.
 */
#include "games/agile/raverirav/rules.h"

#include <algorithm>
#include <cmath>

namespace Tovani::Game::Agile::RaverIrav {

using namespace engine;

bool Ring::OnScoreUpdated(int score, Random& random) {
    // Scores are passed from 1 upwards; 0 would count as a level too.
    if (score % levelUpOnCount != 0) return false;
    rotateSpeed = std::min(rotateSpeed + speedIncreaseOnLevelUp, maxSpeed);
    currentRing = random.pick(Rings);
    return true;
}

bool Ring::meets(Vec2 ball) const {
    constexpr float reach = thickness / 2 + Ball::radius;
    // Measured from the gap's middle and wrapped to -180 to 180, so a ball at 350 degrees with the
    // gap at 10 is at -20.
    const float place = std::remainder(angleOf(ball) - angle, 360.0f), end = currentRing.gap / 2;
    if (std::fabs(place) >= end) return std::fabs(ball.length() - currentRing.radius(place)) < reach;
    // Inside the gap only the nearer end of the rock can be touched, and it counts as round.
    const Vec2 nearest = Vec2{currentRing.radius(end), 0}.rotated(angle + std::copysign(end, place));
    return distance(ball, nearest) < reach;
}

bool GameController::open() const {
    constexpr float part = 0.004f;
    // Works on a copy, so trying a shot leaves the game as it was.
    Ring later = ring;
    // No ring reaches out to 3: the widest touch is at 2.05 + 0.13 + 0.17 + 0.14 = 2.49.
    for (Ball ball = cannon.FireBall(); ball.at.length() < 3;) {
        later.angle += later.rotateSpeed * part;
        ball.at += ball.way * (Cannon::travelSpeed * part);
        if (later.meets(ball.at)) return false;
    }
    return true;
}

// Steps so short that no ball gets past the ring, or far over the border, unseen.
GameController::Events GameController::advance(float seconds) {
    // At 20 frames a second a ball moves 0.1875 a step, well under the 0.62 across which it
    // touches the rock.
    constexpr int parts = 4;
    Events events;
    for (int i = 0; i < parts; ++i) step(seconds / parts, events);
    return events;
}

void GameController::step(float seconds, Events& events) {
    ring.angle = std::remainder(ring.angle + ring.rotateSpeed * seconds, 360.0f);
    cannon.angle = std::remainder(cannon.angle - Cannon::rotateSpeed * seconds, 360.0f);
    const size_t before = events.escaped.size();
    std::erase_if(FireBalls, [&](Ball& ball) {
        ball.at += ball.way * (Cannon::travelSpeed * seconds);
        if (ring.meets(ball.at)) {
            events.struck.push_back(ball.at);
            return true;
        }
        if (std::fabs(ball.at.x) < border.x - Ball::radius && std::fabs(ball.at.y) < border.y - Ball::radius)
            return false;
        events.escaped.push_back(ball.at);
        return true;
    });
    // Starts at `before`, as `events` gathers all steps and earlier escapes have been counted. It
    // waits until all balls have moved, so the ring doesn't change shape between two of them.
    for (size_t i = before; i < events.escaped.size(); ++i) events.faster |= ring.OnScoreUpdated(++points, random);
}

}  // namespace Tovani::Game::Agile::RaverIrav
