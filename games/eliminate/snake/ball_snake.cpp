/*
 * Keeps the balls strung along the path their head has taken. updateSnake records the head's way
 * as points and lays the balls along it at even spacing; hit drops the front ball and shortens the
 * path to match. launchSnake must come first, as an empty snake ignores the other steps.
 */
#include "games/eliminate/snake/ball_snake.h"

namespace Tovani::Game::Eliminate::SS {

using engine::Vec2;

void BallSnake::launchSnake(Vec2 position) {
    balls.assign(startBallCount, position);
    points.assign(2, position);
}

void BallSnake::revive() {
    launchSnake(vector - Vec2{0, 2.1f});
    createBalls(20);
}

void BallSnake::createBalls(int count) {
    // New balls lie on top of the last one and spread out as the path grows.
    if (count > 0 && !balls.empty()) balls.insert(balls.end(), static_cast<size_t>(count), balls.back());
}

void BallSnake::updateSnake(Vec2 head) {
    if (balls.empty()) return;
    balls[0] = points[0] = head;
    // points[0] moves with the head; a fixed point is left behind it only after 0.1 of way, which
    // keeps the list short.
    if (points.size() == 1 || (points[0] - points[1]).lengthSquared() >= trailResolution * trailResolution)
        points.insert(points.begin() + 1, head);

    // Carries the remainder over corners: after a segment of 0.5, 0.25 is left, so the next ball
    // lies 0.25 into the following segment.
    float left = spacing;  // to the next ball
    size_t next = 1, segment = 0;
    for (; segment + 1 < points.size() && next < balls.size(); ++segment) {
        Vec2 from = points[segment], to = points[segment + 1];
        float length = distance(from, to);
        if (length == 0) continue;
        Vec2 way = (to - from) / length;
        for (; left <= length && next < balls.size(); left += spacing) balls[next++] = from + way * left;
        left -= length;
    }
    // On too short a path the remaining balls wait at its end; otherwise the points beyond the
    // last ball are dropped.
    if (next < balls.size()) std::fill(balls.begin() + static_cast<long>(next), balls.end(), points.back());
    else points.resize(std::min(points.size(), segment + 1));
}

bool BallSnake::hit(Vec2 block) {
    if (balls.empty()) return false;
    Vec2 old = balls[0];
    balls.erase(balls.begin());
    if (balls.empty()) return vector = block, false;
    // What lies ahead of the new head is forgotten, but for one point.
    Vec2 place = balls[0], ahead = (old - place).normalized();
    size_t behind = 0;
    while (behind < points.size() && dot(place - points[behind], ahead) < 0) ++behind;
    if (behind > 1) points.erase(points.begin(), points.begin() + static_cast<long>(behind - 1));
    // The new head falls back to the second ball's height but keeps the old sideways place, so the
    // snake doesn't jerk aside.
    updateSnake({old.x, place.y});
    return true;
}

}  // namespace Tovani::Game::Eliminate::SS
