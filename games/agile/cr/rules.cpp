/*
 * Moves the wheel and the falling ball. ToRotate only sets a wanted angle; each advance() turns
 * the wheel towards it, spawns a ball when due, lets it fall and compares its colour with the side
 * on top. After a miss gameOver stops everything.
 */
#include "games/agile/cr/rules.h"

#include <algorithm>
#include <cmath>

#include "engine/core/math.h"
#include "platform/kit/towards.h"
#include "platform/kit/wrapped_index.h"

namespace Tovani::Game::Agile::CR {

using engine::toRadians;

float PlayerController::outer() const { return inner / std::cos(toRadians(rotateAngle() / 2)); }

int PlayerController::top() const {
    return wrappedIndex(static_cast<int>(std::lround(-curEuler / rotateAngle())), sides);
}

int PlayerController::turnsTo(int colour) const {
    // The shorter way round: with 4 sides, top 0 and colour 1, left is 3, which becomes -1, one
    // turn right.
    const int left = wrappedIndex(top() - colour, sides);
    return left > sides / 2 ? left - sides : left;
}

bool PlayerController::ToRotate(int horizontal) {
    if (rotating()) return false;
    wanted -= static_cast<float>(horizontal) * rotateAngle();
    return true;
}

// While it turns, a side leans and then a corner comes up.
float PlayerController::surface(float radius) const {
    const float lean = std::remainder(curEuler, rotateAngle());
    // With 4 sides the height is 296 when flat; at 45 degrees the first term gives about 419, so
    // the corner's 395 caps it.
    return std::min((inner + radius) / std::cos(toRadians(lean)), outer() + radius);
}

void PlayerController::SmoothRotate(float seconds) {
    const float most = rotateSpeed * seconds;
    curEuler = moveTowards(curEuler, wanted, most);
    // Both angles are wrapped together, since rotating() compares them exactly.
    if (curEuler == wanted) curEuler = wanted = std::remainder(wanted, 360.0f);
}

void GameController::SpawnBall(engine::Random& random) {
    // Adding keeps a late frame's remainder: from -0.01 the next ball is due in 1.49 seconds, so
    // delays don't pile up.
    untilSpawn += spawnEvery;
    UpdateNextBall(random.range(0, wheel.sides));
    ball = {nextBall, SpawnPoint, 0};
}

std::optional<GameController::Landing> GameController::advance(float seconds, engine::Random& random) {
    if (gameOver) return {};
    wheel.SmoothRotate(seconds);
    untilSpawn -= seconds;
    if (untilSpawn <= 0) SpawnBall(random);
    if (!ball) return {};
    ball->speed += BallController::gravity * seconds;
    ball->height -= ball->speed * seconds;
    if (ball->height > wheel.surface(BallController::radius)) return {};
    const Landing landing{ball->colour, wheel.top()};
    ball.reset();
    landing.matches() ? Score() : GameOver();
    return landing;
}

}  // namespace Tovani::Game::Agile::CR
