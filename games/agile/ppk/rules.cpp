/*
 * Moves the balls and keeps count of waves and lives. advance() cuts the time into short steps;
 * each may drop a ball, then moves them all, tests the bat before the table and removes those out
 * of bounds. What happened is collected in Events for the caller.
 */
#include "games/agile/ppk/rules.h"

#include <algorithm>
#include <limits>

#include "platform/kit/geometry.h"

namespace Tovani::Game::Agile::PPK {

using engine::Vec2;

// At 600, the fastest speed, a step covers 12, much less than the bat's thickness of 32.
static constexpr float longestStep = 0.02f;  // a ball never jumps over the paddle

GameManager::Events GameManager::advance(float seconds) {
    Events events;
    // 0.05 is played as 0.02, 0.02 and 0.01.
    for (; seconds > 0; seconds -= longestStep) step(std::min(seconds, longestStep), events);
    return events;
}

void GameManager::drop(Events& events) {
    if (toCome == 0) {
        ++number;
        events.faster = true;
        if (left == 0) {
            // With no lives left the wave's number still rises once, then nothing drops again.
            wait = std::numeric_limits<float>::infinity();
            return;
        }
        ballCount += ballCountIncrease;
        toCome = ballCount;
    }
    flying.push_back({{random.range(-spawnValues.x, spawnValues.x), spawnValues.y}, speed, BounceSpeed});
    // Adding, not assigning, carries over any overshoot, so the rhythm does not drift. After a
    // wave's last ball the wait grows by 1.56.
    wait += --toCome > 0 ? spawnWait : spawnWait + waveWait;
}

bool GameManager::touchesPaddle(Vec2 ball) const {
    return distanceToBox(ball, engine::Rect::centred({paddlePlace(), paddleHeight}, paddle * 2)) < BallMove::radius;
}

void GameManager::BounceBack(BallMove& ball, Events& events) {
    const bool touching = touchesPaddle(ball.at);
    // Only the start of a contact counts, or a ball still leaving the bat would score at each
    // step.
    if (touching && !ball.onPaddle) {
        ball.BounceStart();
        if (left > 0) events.returned.push_back(ball.at);
    }
    ball.onPaddle = touching;
}

void GameManager::LifeMinus(BallMove& ball, Events& events) {
    if (ball.lost || ball.at.y > tableHeight) return;
    // Marked even when no life is left. The ball flies on down to the boundary, and the mark keeps
    // it from costing a second life.
    ball.lost = true;
    if (left == 0) return;
    --left;
    events.lost.push_back(ball.at);
}

bool GameManager::DestroyByBoundry(const BallMove& ball) { return ball.at.y > spawnValues.y || ball.at.y < boundary; }

void GameManager::step(float seconds, Events& events) {
    wait -= seconds;
    if (wait <= 0) drop(events);
    for (auto& ball : flying) {
        ball.at.y += ball.speed * seconds;
        BounceBack(ball, events);
        LifeMinus(ball, events);
    }
    std::erase_if(flying, DestroyByBoundry);
}

}  // namespace Tovani::Game::Agile::PPK
