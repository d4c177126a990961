/*
 * Rules of a skate run, free of drawing and sound: a touch turns the skater left, its absence
 * right, and advance() carries score, movement, touches and the end of the run forward by one time
 * step. Each second counted goes through countPoint(), which lets obstacles and speed grow. A
 * crash leaves the state at Playing until the tumble's time has run out, while leaving the slope
 * ends the run in the same step.
 */
#include "games/racing/skate/rules.h"

namespace Tovani::Game::Racing::SS {

void PlayerManager::move(bool touched, float seconds) {
    const float turn = (touched ? -turningSpeed : turningSpeed) * seconds;
    heading = std::clamp(heading + turn, -limitTurningAngle, limitTurningAngle);
    handRoll = std::clamp(handRoll - turn, -40.0f, 40.0f);
    position += movingDirection() * movingSpeed * seconds;
    flashing = std::max(0.0f, flashing - seconds);
}

// The touch that sets it off turns it left; then it needs room to be steered straight.
void PlayerManager::standUp() {
    constexpr float setsOff = 0.3f, step = 0.02f;
    // A copy is steered ahead for 1.5 seconds, left for the first 0.3 and then towards heading 0,
    // and the real skater changes only if this trial passes the limit. From x = 22 and heading 45
    // at speed 30 the trial reaches about 26.9 within 0.3 seconds, so the skater is put in the
    // middle.
    PlayerManager later = *this;
    for (float t = 0; t < 1.5f; t += step) {
        later.move(t < setsOff || later.heading > 0, step);
        if (std::fabs(later.position.x) > limit) {
            position.x = heading = handRoll = 0;
            return;
        }
    }
}

void GameController::PlayingGame() {
    if (gameState == GameState::Playing) return;
    gameState = GameState::Playing;
    // Living has to be set before countPoint(), which raises the speed for a living skater alone.
    player.playerState = PlayerState::Living;
    if (IsRevived) player.flashing = 2 * PlayerManager::flashingTime;  // it counts the dark half of each blink
    struck.reset();
    untilPoint = 1;
    countPoint();
}

void GameController::SetContinueGame() {
    IsRevived = true;
    PlayingGame();
}

bool GameController::countPoint() {
    ++score;
    if (score % survivingTimeToChangeObstacle == 0)
        slope.obstacleIndex = (slope.obstacleIndex + 1) % Slope::obstacleKinds;
    if (score % survivingTimeToIncreaseMaxObstacle == 0) slope.maxObstacleOnOnePath += maxObstacleIncreaseAmount;
    if (score % PlayerManager::survivingTimeToInceaseMovingSpeed != 0 || !player.living() ||
        player.movingSpeed >= PlayerManager::maxMovingSpeed)
        return false;
    player.movingSpeed += PlayerManager::movingSpeedIncreaseAmount;
    return true;
}

GameController::Events GameController::advance(bool touched, float seconds) {
    Events events;
    for (auto& tile : slope.listGround)
        for (CoinController& coin : tile.piece.coins)
            if (coin.risen > 0) coin.risen += 30 * seconds;
    if (gameState != GameState::Playing) return events;

    // The small tolerance counts a second whose float steps leave a tiny rest, and adding 1
    // instead of setting it keeps the overshoot. This runs during the tumble too, so the score
    // goes on then.
    if ((untilPoint -= seconds) < 1e-4f) {
        untilPoint += 1;
        events.faster = countPoint();
    }
    if (player.living()) {
        player.move(touched, seconds);
        slope.follow(player.position.y);
        events.over = events.leftSlope = std::fabs(player.position.x) > PlayerManager::limit;
        if (!events.leftSlope && player.flashing <= 0) touchThings(events);
        if (events.leftSlope || events.crashed) player.playerState = PlayerState::Die;
    } else {
        events.over = (untilOver -= seconds) <= 0;
    }
    if (events.over) gameState = GameState::GameOver;
    return events;
}

void GameController::touchThings(Events& events) {
    const auto touches = [this](const auto& thing) {
        return distance(thing.position, player.position) < thing.radius + PlayerManager::radius;
    };
    for (auto& tile : slope.listGround) {
        for (CoinController& coin : tile.piece.coins)
            if (coin.risen == 0 && touches(coin)) {
                // Any value above 0 marks the coin as taken; advance() lifts it from there.
                coin.risen = 0.01f;
                events.coins.push_back(coin.position);
            }
        for (const ObstacleController& obstacle : tile.piece.obstacles)
            if (touches(obstacle)) {
                struck = obstacle;
                events.crashed = true;
                untilOver = crashTime;
            }
    }
}

}  // namespace Tovani::Game::Racing::SS
