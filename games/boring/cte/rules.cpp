/*
 * Drops eggs, moves the catcher and decides what is caught. Barn::advance asks LoadBalls whether
 * an egg is due, moves the falling ones and reports catches and the miss that ends the run.
 * DragController sets the catcher's position between these calls, and BackgroundMovement runs
 * apart from them.
 */
#include "games/boring/cte/rules.h"

namespace Tovani::Game::Boring::CTE {

using namespace engine;

bool LoadBalls::advance(float seconds, Random& dice) {
    timer += seconds;
    // The random part is drawn anew on each call, so the first egg comes between 0.5 and 1 second.
    if (timer < ballWaveTimer - dice.range(0.0f, 0.5f)) return false;
    if (ballWaveTimer > 0.55f) ballWaveTimer -= 0.005f;
    if (++waveCounter % increaseBallSpeedEveryThisAmountOfWaves == 0) ballSpeed += 0.01f;
    timer = 0;
    return true;
}

void DragController::onDragStart(int finger, Vec2 at) {
    // The grab area reaches 1.1 to each side and from -5.8 up to -0.8, so the goose below the
    // basket can be held too.
    if (!Rect::centred({x, catcherHeight - 1.2f}, {2.2f, 3.8f}).contains(at)) return;
    fingerIndex = finger;
    deltaPosition = at.x - x;
}

void DragController::onDrag(int finger, Vec2 at) {
    if (finger == fingerIndex) x = at.x - deltaPosition;
}

void DragController::onDragEnd(int finger) {
    if (finger == fingerIndex) fingerIndex = -1;
}

std::vector<Event> Barn::advance(float seconds, Random& dice) {
    if (over) return {};
    if (spawner.advance(seconds, dice)) balls.push_back({{dice.range(-2.0f, 2.0f), 7}, spawner.ballSpeed});
    std::vector<Event> events;
    std::vector<Ball> falling;
    for (Ball ball : balls) {
        // Taken before the move, so an egg that jumps past the whole catching band in one long
        // frame is still caught.
        const bool above = ball.at.y > catcherHeight - 0.3f;
        ball.speed += 9.81f * ball.gravityScale * seconds;
        ball.at.y -= ball.speed * seconds;
        if (above && ball.at.y < catcherHeight + 0.15f && std::fabs(ball.at.x - player.x) < catcherReach) {
            ++score;
            events.push_back({Event::caught, ball.at});
        } else if (ball.at.y < missHeight) {
            over = true;
            events.push_back({Event::missed, ball.at});
            // The first miss drops the remaining eggs, so one run cannot report a second miss.
            // Catches made earlier in the loop stay in events.
            falling.clear();
            break;
        } else {
            falling.push_back(ball);
        }
    }
    balls = std::move(falling);
    return events;
}

void BackgroundMovement::advance() {
    for (float& y : backgrounds) y += backgroundMovementSpeed;
    // A tile above 12 goes one tile below the other: at 12.005 with the other at -0.795 it moves
    // to -13.595, so the pair stays without a gap.
    for (int i : {0, 1})
        if (backgrounds[i] > 12) backgrounds[i] = backgrounds[1 - i] - tile;
}

}  // namespace Tovani::Game::Boring::CTE
