/*
 * Plays the game without drawing it: dice are bought and merged, waves walk the road and are shot
 * at. advance is the clock; a call starts a wave if one is due, spawns, lets the dice fire, flies
 * the bullets, then walks the enemies. Dice and bullets hold their targets by id and look them up
 * with find, as elements of the enemies vector move. Damage only lowers hp; walk turns that into a
 * death, paid through UpdateCoins. What happened waits in events until takeEvents empties it.
 */
#include "games/defence/vovozu/rules.h"

#include "platform/kit/towards.h"

namespace Tovani::Game::VovoZU {

using namespace engine;

constexpr float splitDistance = 14, splitSpeed = 200, slowExplosionRadius = 6;

void Enemy::Slow(float percent) {
    if (pct < percent) slowTimer = 3;
    pct = percent;
}

// A die counts as the number of level 1 dice merged into it, so level 3 counts 4. Two of level 2
// count 4 as well, and a merge leaves the price as it was.
int GameManager::cost(Type type) const {
    int owned = 0;
    for (const auto& die : slots)
        if (die && die->type == type) owned += 1 << (die->level - 1);
    return priceAfter(owned);
}

bool GameManager::matches(int from, int to) const {
    const auto &a = slots[from], &b = slots[to];
    return from != to && a && b && a->type == b->type && a->level == b->level && a->level < topLevel;
}

Drop GameManager::buy(Type type, int cell) {
    if (slots[cell]) return Drop::refused;
    if (coins < cost(type)) return Drop::notEnoughMoney;
    constexpr float turns[]{-90, 90, 0, 0, 0};
    // Paid before the die is placed, since the new die raises the cost of its type.
    coins -= cost(type);
    slots[cell].emplace(type, 1, cellPlace(cell), dice->pick(turns));
    return Drop::bought;
}

// A free cell takes the die at no charge; from must then hold one, as its place is written through
// the slot. On a filled cell the die there grows by a level and from is emptied.
Drop GameManager::move(int from, int to) {
    if (!slots[to]) {
        slots[to] = std::exchange(slots[from], {});
        slots[to]->at = cellPlace(to);
        return Drop::moved;
    }
    if (!matches(from, to)) return Drop::refused;
    const int price = statsOf(slots[from]->type, slots[from]->level).upgradeCost;
    if (coins < price) return Drop::notEnoughMoney;
    coins -= price;
    slots[from].reset();
    slots[to]->Upgrade();
    return Drop::merged;
}

// Waves 1 to 9 give exactly their number; wave 25 draws between 23 and 27.
int GameManager::aboutWave() {
    const int spread = waveIndex / 10;
    return spread == 0 ? waveIndex : dice->range(waveIndex - spread, waveIndex + spread);
}

void GameManager::NextWave() {
    playing = true;
    if (++waveIndex % 10 == 0) {
        EnemiesAlive = allEnemy = 1;
        enemies.push_back({++lastId, Enemy::boss, 1.0f * waveIndex * waveIndex});
    } else {
        // EnemiesAlive counts those still to spawn too, so killing the first ones early doesn't
        // end the wave.
        EnemiesAlive = allEnemy = toSpawn = aboutWave();
        spawnWait = 1;
    }
}

void GameManager::SpawnEnemy() {
    Enemy enemy{++lastId, Enemy::plain, 1.0f * aboutWave()};
    if (waveIndex >= 11 && dice->range(1, 100) <= 14) enemy.startSpeed *= 1.4f, enemy.kind = Enemy::fast;
    // This draw comes on top of the one above: fast in both gives 18 * 1.4 * 1.3 = 32.76, and a
    // tough one keeps the speed but not the fast kind.
    if (waveIndex >= 51) {
        const int draw = dice->range(1, 100), spread = waveIndex / 10;
        if (draw < 10) {
            enemy.startSpeed *= 1.3f;
            enemy.kind = Enemy::fast;
        } else if (draw <= 16) {
            enemy.hp = dice->range((waveIndex - spread) * 1.75f, (waveIndex + spread) * 2.0f);
            enemy.kind = Enemy::tough;
        }
    }
    enemies.push_back(enemy);
}

void GameManager::advance(float seconds) {
    if (playing && EnemiesAlive < 1) NextWave();
    if (toSpawn > 0 && (spawnWait -= seconds) <= 0) SpawnEnemy(), --toSpawn, spawnWait += 1;
    for (auto& die : slots)
        if (die) work(*die, seconds);
    // fly may add splits to bullets, so the loop runs over the old list, moved out of it; the
    // splits first fly on the next call.
    for (Bullet& bullet : std::exchange(bullets, {}))
        if (fly(bullet, seconds)) bullets.push_back(bullet);
    for (Enemy& enemy : enemies) walk(enemy, seconds);
    std::erase_if(enemies, [](const Enemy& enemy) {
        return enemy.sinceDeath > deathTime || enemy.wavepointIndex == std::size(WavePoints);
    });
}

void GameManager::walk(Enemy& enemy, float seconds) {
    enemy.age += seconds;
    enemy.sinceHit += seconds;
    // A death is noticed here, once, however many hits came in this step, so it pays once. The
    // body walks on for deathTime but can no longer report an arrival.
    if (!enemy.alive()) enemy.sinceDeath += seconds;
    else if (enemy.hp <= 0) enemy.sinceDeath = 0, UpdateCoins(enemy.at);

    const float speed = enemy.startSpeed * ((enemy.slowTimer -= seconds) > 0 ? 1 - enemy.pct : 1);
    const Vec2 target = WavePoints[enemy.wavepointIndex];
    enemy.at = moveTowards(enemy.at, target, speed * seconds);
    // Within 1 unit a corner counts as reached. After the last one the index equals the size of
    // WavePoints, so advance must erase the enemy before another walk reads its target.
    if (distance(enemy.at, target) <= 1 && ++enemy.wavepointIndex == std::size(WavePoints) && enemy.alive())
        events.push_back({Event::arrived, enemy.at});
}

void GameManager::UpdateCoins(Vec2 at) {
    const int reward = waveIndex % 10 ? 10 : waveIndex * 10;
    coins += reward;
    score += reward;
    events.push_back({Event::killed, at, reward});
    if (--EnemiesAlive == 0) events.push_back({Event::cleared});
}

Enemy* GameManager::find(int id) {
    const auto found = std::ranges::find(enemies, id, &Enemy::id);
    return found == enemies.end() ? nullptr : &*found;
}

// The id of the living enemy at that place by distance, or 0.
int GameManager::nearest(Vec2 from, size_t which) const {
    std::vector<std::pair<float, int>> living;
    for (const Enemy& enemy : enemies)
        if (enemy.alive()) living.emplace_back(distance(from, enemy.at), enemy.id);
    std::ranges::sort(living);
    return which < living.size() ? living[which].second : 0;
}

void GameManager::work(Item& die, float seconds) {
    die.age += seconds;
    if ((die.targetCountdown -= seconds) <= 0) {
        die.targetCountdown += 0.5f;
        for (Point& point : die.points) point.target = nearest(die.firePoint(point), 0);
    }
    const float cycle = 1 / statsOf(die.type, die.level).fireRate;
    for (int i = 0; i < die.level; ++i) {
        Point& point = die.points[i];
        point.sinceShot += seconds;
        if (die.type == Yellow ? EnemiesAlive < 1 : !find(point.target)) continue;
        // The first pip keeps the die's beat; a later one waits for the shot of the pip before it,
        // then about cycle / level. At one shot a second and level 4 they follow some 0.25 s
        // apart.
        if (i == 0) {
            if (die.fireCountdown <= 0) Shoot(die, point), die.fireCountdown = cycle;
            die.fireCountdown -= seconds;
        } else if (die.points[i - 1].previousShoot && (point.waitTimer -= seconds) <= 0.03f) {
            Shoot(die, point);
            point.waitTimer = cycle / die.level;
            die.points[i - 1].previousShoot = false;
        }
    }
}

void GameManager::Shoot(const Item& die, Point& point) {
    const Stats stats = statsOf(die.type, die.level);
    const Vec2 from = die.firePoint(point);
    point.previousShoot = true;
    point.sinceShot = 0;
    if (die.type == Yellow) {
        coins += stats.goldRate;
        return events.push_back({Event::gold, from, stats.goldRate});
    }
    Bullet bullet{die.type, from, point.target, stats.dmg, stats.howmanySplits};
    bullet.slowpercent = stats.slowpercent;
    if (die.type == Red) bullet.speed = splitSpeed;
    if (die.type == Blue) bullet.explosionRadius = slowExplosionRadius;
    bullets.push_back(bullet);
    events.push_back({Event::shot, from, die.type});
}

// False once the bullet is gone.
bool GameManager::fly(Bullet& bullet, float seconds) {
    Enemy* target = find(bullet.target);
    if (!target) return false;
    // Place 0 is left out, as the nearest is normally the target itself. Splits carry no splits of
    // their own, and the count ends at 0, so a bullet splits only once.
    if (distance(bullet.at, target->at) <= splitDistance)
        for (; bullet.howmanySplits > 0; --bullet.howmanySplits)
            if (const int other = nearest(bullet.at, bullet.howmanySplits))
                bullets.push_back({Red, bullet.at, other, bullet.damage});
    bullet.at = moveTowards(bullet.at, target->at, bullet.speed * seconds);
    if (bullet.at != target->at) return true;
    if (bullet.type == Blue) target->Slow(bullet.slowpercent);
    else events.push_back({Event::impact, bullet.at, bullet.type});
    // Explode takes in a living target too, so hurting it here as well would count twice.
    if (bullet.explosionRadius > 0) Explode(bullet);
    else target->TakeDamage(bullet.damage);
    return false;
}

void GameManager::Explode(const Bullet& bullet) {
    for (Enemy& enemy : enemies)
        if (enemy.alive() && distance(enemy.at, bullet.at) <= bullet.explosionRadius) enemy.TakeDamage(bullet.damage);
}

}  // namespace Tovani::Game::VovoZU
