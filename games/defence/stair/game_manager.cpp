/*
 * Runs one level of the staircase duel. The aim swings until Shoot freezes or sweeps it, bullets
 * fly, and a kill sends the hero up to the next flight, where Flip brings a new enemy; a miss lets
 * the enemy take aim and fire. advance drives all of this in a fixed order, and what happened is
 * queued as events for takeEvents. Once GameOver has been called, only bullets and the camera
 * still move.
 */
#include "games/defence/stair/game_manager.h"

namespace Tovani::Game::Defence::MG {

// Works for 3 to 6 steps, the counts that the offsets cover. A flight of 3 has its step 0 at 3.5 -
// 3 = 0.5 and its top step at 0.5 + 0.8 = 1.3.
float Stairs::edge(int step) const {
    constexpr float offsets[]{3.5f, 3.0f, 2.2f, 2.5f}, halfStepWidth = 3;
    return offsets[steps - 3] - halfStepWidth + Step * step;
}

// Below `y` everything is solid; higher up, only what lies beyond the edge of the step at that
// height. With 3 steps and y = 0, a point at 0.5 falls to step 2 and is solid from 1.3 outwards.
// The test against top() comes first and keeps the step within the flight.
bool Stairs::solidAt(Vec2 point) const {
    if (point.y >= top()) return false;
    return point.y < y || point.x * side >= edge(1 + static_cast<int>((point.y - y) / Step));
}

GameManager::GameManager(engine::Random& dice, int storedLevel, Weapon weapon)
    : weapon(std::move(weapon)), startColor(dice.range(0, StartColors)), dice(&dice) {
    const int StairsCount = std::clamp(storedLevel, 0, 10000) + 10;
    // A kill leads up one flight, and half the flights are enough to pass, so currentStairs can't
    // run off the list. A stored level of 200 gives 210 flights and 105 kills.
    MissionKillsCount = StairsCount / 2;
    for (int i = 0; i < StairsCount; ++i)
        StairsList.push_back({.steps = dice.range(3, 7),
                              .side = i % 2 ? -1.0f : 1.0f,
                              .y = i ? StairsList.back().top() : -1.6f,
                              .shade = 0.08f * i,
                              .decor = dice.range(0, decors),
                              .decorOffset = dice.range(0.5f, 2.0f)});
    player.at = {-1.9f, StairsList[0].y};
    cameraY = player.at.y + 2;
    EnableEnemy();
}

void GameManager::EnableEnemy() {
    const Stairs& flight = StairsList[currentStairs];
    // Starts 0.5 outside the town's edge, at the height of the top step; moveEnemy then walks it
    // in.
    enemy = Enemy{{flight.side * (townWidth / 2 + 0.5f), flight.top()}, dice->range(0, Enemy::looks)};
}

void GameManager::Shoot() {
    if (!mayShoot()) return;
    sinceShot = 0;
    fired = 0;
    // A step of zero fires the first bullet at once. From here sinceShot is set, and mayShoot
    // refuses further taps until it is reset.
    resolveShot(0);
}

void GameManager::advance(float seconds) {
    if (seconds <= 0) return;
    // Bullets go first, since a hit may end the game or remove the enemy, and the lines below test
    // for both. fly must not add to `bullets` while they are being erased.
    std::erase_if(bullets, [&](Bullet& bullet) { return !fly(bullet, seconds); });
    if (CameraIsMove) followWithCamera();
    if (!IsStartGame || IsGameOver) return;
    if (player.isMoving) climb(seconds);
    else if (!Wait) swing(seconds);
    if (sinceShot) resolveShot(seconds);
    if (enemy) moveEnemy(seconds);
}

void GameManager::swing(float seconds) {
    if (aim >= highestAim || aim <= 0) upAiming = aim <= 0;
    aim += (upAiming ? seconds : -seconds) * weapon.AimSpeed;
}

void GameManager::resolveShot(float seconds) {
    const float before = *sinceShot, now = *sinceShot += seconds;
    const bool burst = weapon.CurrentType == WeaponType::MachineGun, spread = weapon.CurrentType == WeaponType::Shotgun;
    const int count = burst || spread ? weapon.BulletsCount : 1;
    const float gap = burst ? 0.08f : spread ? 0.01f : 0;
    // `fired` lasts from frame to frame, so a long frame catches up on the bullets due. A burst of
    // three leaves at 0, 0.08 and 0.16 seconds.
    for (; fired < count && fired * gap <= now; ++fired) {
        const Vec2 muzzle = gunPivot() + aimDirection() * gunLength;
        // The first pellet goes true, and later ones may stray further: the fourth by up to 0.3.
        const float aside = spread ? dice->range(-0.1f, 0.1f) * fired : 0;
        bullets.push_back({muzzle + Vec2{0, aside}, aimDirection() * Bullet::BulletSpeed});
        if (burst || fired == 0) events.push_back({Event::shot, muzzle});
    }
    // Until then the aim keeps swinging, so a burst sweeps: three bullets hold it off for 0.44
    // seconds. A single shot freezes the aim at once.
    Wait = now >= count * gap + (burst ? 0.2f : 0);
    if (now < 1) return;
    if (before < 1) events.push_back({Event::reload});
    // Asked again and again: a late bullet may still fell the enemy.
    if (enemy) {
        enemy->canShoot = true;
        return;
    }
    sinceShot.reset();
    player.isMoving = true;
    aim = 0;
}

void GameManager::climb(float seconds) {
    const Stairs& flight = StairsList[currentStairs];
    const float way = Player::moveSpeed * seconds, out = player.at.x * flight.side;
    // The highest step whose edge is within 0.2 of the hero's middle. He first rises to it and
    // only then walks on.
    int step = 0;
    while (step + 1 < flight.steps && out + 0.2f >= flight.edge(step + 1)) ++step;
    const float ground = flight.y + Stairs::Step * step;
    footStep -= seconds;
    if (player.at.y < ground) {
        player.at.y = std::min(ground, player.at.y + way);
        if (footStep <= 0) footStep = 0.1f, events.push_back({Event::footStep, player.at});
        return;
    }
    player.at.x += way * flight.side;
    if (out < flight.edge(flight.steps - 1)) return;
    // He walks on for 0.15 seconds past the top step's edge before turning round.
    sinceTop = sinceTop.value_or(0) + seconds;
    if (*sinceTop >= 0.15f) Flip();
}

void GameManager::Flip() {
    sinceTop.reset();
    player.facing = -player.facing;
    player.isMoving = Wait = false;
    CameraIsMove = true;
    // Has to come before EnableEnemy, which places the enemy on the current flight.
    ++currentStairs;
    EnableEnemy();
}

void GameManager::moveEnemy(float seconds) {
    const Stairs& flight = StairsList[currentStairs];
    if (!enemy->stop) {
        enemy->at.x -= flight.side * Enemy::moveSpeed * seconds;
        // Stops with half its width, 0.22, on the top step. On a flight of 3 it walks from 3.3 to
        // 1.52, in about 0.9 seconds.
        enemy->stop = enemy->at.x * flight.side <= flight.edge(flight.steps - 1) + 0.22f;
        return;
    }
    if (!enemy->canShoot) return;
    const Vec2 direction = Vec2{1, 0}.rotated(-enemy->aim) * Vec2{-flight.side, 1};
    const Vec2 muzzle = enemy->at + Vec2{0, gunHeight} + direction * gunLength;
    if (!enemy->aiming) {
        // Follows the gun's line in steps of 0.1. The aim sinks from the horizontal until the line
        // meets the hero's shrunken box or a stair, and is then held.
        for (float way = 0; way < distance(muzzle, player.at); way += 0.1f)
            if (const Vec2 point = muzzle + direction * way;
                player.box().grown(-0.1f).contains(point) || solidAt(point))
                enemy->aiming = 0;
        if (!enemy->aiming) enemy->aim += Enemy::turnSpeed * seconds;
        return;
    }
    const float before = *enemy->aiming, now = *enemy->aiming += seconds;
    if (now >= 2.5f) enemy->aiming.reset();
    // Passes only in the step that crosses 0.5 seconds, so there is one shot in each round of 2.5.
    if (before >= 0.5f || now < 0.5f) return;
    bullets.push_back({muzzle, direction * Bullet::BulletSpeed, true});
    events.push_back({Event::enemyShot, muzzle});
    if (++enemy->ShootCount >= 6) GameOver(Event::sixthShot);
}

bool GameManager::solidAt(Vec2 point) const { return StairsList[currentStairs].solidAt(point); }

// False once it is gone.
bool GameManager::fly(Bullet& bullet, float seconds) {
    constexpr int slices = 5;
    constexpr float radius = 0.04f;
    if (bullet.spent) bullet.velocity.y -= 9.81f * seconds;
    // At 15 units a second, a frame of 1/60 moves a bullet 0.25, or 0.05 a slice, which is too
    // short to jump over a step or a head.
    for (int i = 0; i < slices; ++i) {
        const Vec2 next = bullet.at + bullet.velocity * (seconds / slices);
        if (solidAt(next)) {
            // If the sideways move alone would hit, it was an upright face and x turns back;
            // otherwise it was a level one and y does. The bullet stays at its last free place.
            bullet.velocity =
                bullet.velocity * (solidAt({next.x, bullet.at.y}) ? Vec2{-0.15f, 0.3f} : Vec2{0.3f, -0.3f});
            if (!std::exchange(bullet.spent, true)) events.push_back({Event::ricochet, bullet.at});
            break;
        }
        bullet.at = next;
        if (bullet.spent || IsGameOver) continue;
        if (bullet.hostile && player.box().contains(next)) return player.alive = false, GameOver(Event::heroHit), false;
        if (bullet.hostile || !enemy) continue;
        // The head goes first: grown by the radius, head and body overlap, and a bullet in both
        // counts as a head shot.
        if (enemy->head().grown(radius).contains(next)) return ChangeKills(Event::head, enemy->at), false;
        if (enemy->body().grown(radius).contains(next)) return ChangeKills(Event::body, enemy->at), false;
    }
    return (bullet.age += seconds) < Bullet::lifeSeconds;
}

void GameManager::ChangeKills(Event::Kind where, Vec2 at) {
    // Before the reset, as it reads the enemy's look; `at` is a copy and outlives the enemy.
    events.push_back({where, at, enemy->look});
    enemy.reset();
    if (++currentKills >= MissionKillsCount) GameOver(Event::levelPassed);
}

void GameManager::GameOver(Event::Kind why) {
    IsGameOver = true;
    events.push_back({why, player.at});
}

void GameManager::followWithCamera() {
    // Two hundredths of the way in each call, whatever its seconds, so the pace rests on even
    // steps.
    cameraY = engine::mix(cameraY, player.at.y + 2, 0.02f);
    CameraIsMove = cameraY < player.at.y + 1.9f;
    for (Stairs& flight : StairsList) flight.shade = std::max(0.0f, flight.shade - 0.0005f);
}

}  // namespace Tovani::Game::Defence::MG
