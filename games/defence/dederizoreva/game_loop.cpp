/*
 * Moves the beads and meteors round a shield at (0, 0) in fixed steps of stepSeconds. While shoot
 * is set, each step spends power to send a bead from the centre to the orbit, where it waits for a
 * meteor. A hit takes back all beads of the same press and refunds their power. A meteor that
 * reaches the shield starts a countdown to the end of the run. newGameInit must come before the
 * first run, as gameOver starts out true.
 */
#include "games/defence/dederizoreva/game_loop.h"

namespace Tovani::Game::DederIzoreva {

GameLoop::GameLoop(engine::Random& dice) : dice(&dice) {
    for (MetiorScript& metior : metiorPool) metior.type = dice.range(0, 2);
}

void GameLoop::newGameInit() {
    for (BulletScript& bullet : bulletPool) bullet.active = false;
    for (MetiorScript& metior : metiorPool) metior.active = false;
    powerCircle = 1;
    score = 0;
    shoot = gameOver = false;
    shield = {};
    startMetiors = true;
}

void GameLoop::step() {
    // Counted before the gameOver test, so the beat of one launch in 150 steps, 3 seconds, runs on
    // between runs.
    const bool launch = startMetiors && launchSteps++ % stepsALaunch == 0;
    if (gameOver) return;
    if (launch) launchMetior();
    rotatePlayer();
    if (shoot && powerCircle >= leastPower) shootCircles();
    // A bead covers 40% of what is left in each step: 0.96, then 1.536 of the 2.4 to the orbit.
    for (BulletScript& bullet : bulletPool)
        if (bullet.active) bullet.at = engine::mix(bullet.at, bullet.target, bullet.speed);
    for (MetiorScript& metior : metiorPool)
        if (metior.active) moveMetior(metior);
    if (shield.destroyed && (shield.sinceHit += stepSeconds) >= shield.destroySeconds) doGameOver();
}

void GameLoop::rotatePlayer() {
    targetAngle -= rotationSetp;
    // Closes a tenth of the gap in each step while the target runs 4 degrees ahead, so the lag
    // settles at 36 degrees.
    playerAngle = engine::mix(playerAngle, targetAngle, playerTurnSpeed * stepSeconds);
    // Both angles shift together; moving just one would change the gap and spin the player round.
    if (playerAngle < 0) playerAngle += 360, targetAngle += 360;
}

void GameLoop::shootCircles() {
    powerCircle -= PowerCircleInflationRate;
    const auto bullet = std::ranges::find(bulletPool, false, &BulletScript::active);
    if (bullet == bulletPool.end()) return;
    *bullet = {true, {}, Vec2{orbitRadius, 0}.rotated(playerAngle), bulletGroup};
    events.push_back({Event::shot});
}

void GameLoop::launchMetior() {
    const auto metior = std::ranges::find(metiorPool, false, &MetiorScript::active);
    if (metior == metiorPool.end() || (lesson && std::ranges::count(metiorPool, true, &MetiorScript::active))) return;
    // The lesson uses point 4, at 360 * 4.5 / 16 = 101.25 degrees, nearly straight up.
    const int point = lesson ? metrioSpawnPoints / 4 : dice->range(0, metrioSpawnPoints);
    const float degrees = 360.0f * (point + 0.5f) / metrioSpawnPoints;
    *metior = {{true, Vec2{spawnRadius, 0}.rotated(degrees), {}}, metior->type};
    // Fixed at launch: 0.25 at score 0, 0.325 at about 7.5, and 0.4 from 15 on.
    metior->speed = engine::mix(MetiorScript::firstSpeed, BulletScript::speed, engine::clamp01(score / 15.0f));
}

void GameLoop::stopShooting() {
    // Called again and again while no finger is down, so the exchange lets just the first call
    // after a press through.
    if (!std::exchange(shoot, false) || !lesson) return;
    if (std::ranges::none_of(metiorPool, [this](const MetiorScript& metior) { return meetsBead(metior); }))
        takeBack(bulletGroup);
}

bool GameLoop::meetsBead(const MetiorScript& metior) const {
    // The path runs straight to the centre, so it crosses the orbit in the meteor's own direction.
    // Beads are judged by their targets, as they may still be on their way.
    const Vec2 crossing = metior.at.normalized() * orbitRadius;
    return metior.active && std::ranges::any_of(bulletPool, [&](const BulletScript& bullet) {
               return bullet.active && distance(bullet.target, crossing) < metior.radius();
           });
}

// One that is breaking up still scores, and still harms the shield.
void GameLoop::moveMetior(MetiorScript& metior) {
    if (waits(metior)) return;
    metior.age += stepSeconds;
    metior.at = engine::mix(metior.at, metior.target, metior.speed * stepSeconds);
    for (const BulletScript& bullet : bulletPool) {
        if (!bullet.active || distance(bullet.at, metior.at) > metior.radius() + bulletRadius) continue;
        metior.destroy = true;
        // Switches off the whole group, so its other beads are skipped in this loop and a group
        // scores once.
        takeBack(bullet.group);
        ++score;
        events.push_back({Event::hit, metior.at});
    }
    if (metior.at.length() < shieldRadius + metior.radius()) {
        metior.destroy = true;
        // The exchange lets the first meteor alone report the hit; later ones must not start the
        // countdown anew.
        if (!std::exchange(shield.destroyed, true)) events.push_back({Event::shieldHit, metior.at});
    }
    if (metior.destroy && (metior.sinceHit += stepSeconds) >= metior.destroySeconds) metior.active = false;
}

void GameLoop::takeBack(int group) {
    float rate = 0;
    for (BulletScript& bullet : bulletPool) {
        if (!bullet.active || bullet.group != group) continue;
        bullet.active = false;
        rate += PowerCircleInflationRate;
        events.push_back({Event::returned, bullet.at});
    }
    inflatePowerCircle(rate);
}

void GameLoop::doGameOver() {
    gameOver = true;
    for (BulletScript& bullet : bulletPool) bullet.active = false;
    for (MetiorScript& metior : metiorPool) metior.active = false;
    events.push_back({Event::over});
}

}  // namespace Tovani::Game::DederIzoreva
