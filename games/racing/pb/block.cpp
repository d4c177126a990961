/*
 * Moves a single block and runs a boss's states. advance() is called once a frame: it lets the
 * block fall, then resizes a Boss2, roams, and may return a shot of a Boss1 for the caller to add.
 * A boss enters by falling, then moves between targets; a Boss2 can also dive and climb back
 * before it picks a new target.
 */
#include "games/racing/pb/block.h"

#include "games/racing/pb/numbers.h"
#include "platform/kit/geometry.h"
#include "platform/kit/towards.h"

namespace Tovani::Game::Racing::PB {

int drawHp(engine::Random& random, double low, double high) {
    // Where nothing lies between the two, as when both are cut to the largest int, the lower one
    // is taken.
    const int from = saturated(low), below = saturated(high);
    return below > from ? random.range(from, below) : from;
}

bool Block::touches(Vec2 centre, float radius) const {
    // A block cannot be met until its startCollider is set, which GameManager does once it has
    // come low enough.
    return startCollider && distanceToBox(centre, engine::Rect::centred(at, {side(), side()})) < radius;
}

std::optional<Block> Block::advance(float seconds, engine::Random& random) {
    at.y -= speed * seconds;
    sinceHit += seconds;
    if (!boss) return {};
    boss->age += seconds;
    if (boss->kind == Boss::Boss2) SetScale();
    roam(seconds, random);
    return boss->kind == Boss::Boss1 ? Shoot(seconds, random) : std::nullopt;
}

void Block::SetScale() {
    // At half its hit points a Boss2 has scale 1.9 and speed 2.25, or 5.625 while it dives or
    // climbs.
    scale = engine::mix(3.0f, 0.8f, worn());
    boss->speed = engine::mix(boss->baseSpeed, 3.3f, worn()) * (boss->isFalling() ? 2.5f : 1);
}

void Block::pickTarget(engine::Random& random) {
    const float y = random.range(boss->yBounds.x, boss->yBounds.y), x = random.range(boss->xBounds.x, boss->xBounds.y);
    boss->target = random.chance(0.5f) ? Vec2{x, at.y} : Vec2{at.x, y};
    boss->motion = Boss::Move;
}

void Block::roam(float seconds, engine::Random& random) {
    const float step = boss->speed * seconds;
    switch (boss->motion) {
        case Boss::entering:
            // With the falls that spawnBoss gives, both kinds stop within yBounds: 15 - 2.8 * 4.5
            // is 2.4 and 15 - 2.55 * 5 is 2.25.
            if (boss->age < (boss->kind == Boss::Boss1 ? 4.5f : 5)) return;
            speed = 0;
            return pickTarget(random);
        case Boss::Move:
            if (distance(at, boss->target) > 0.03f) at = moveTowards(at, boss->target, step);
            else if (boss->kind == Boss::Boss2 && random.range(0, 10) <= 2) boss->motion = Boss::MoveDown;
            else pickTarget(random);
            return;
        case Boss::MoveDown:
            // The smaller the boss, the deeper it dives: to about -2.67 at scale 3 and -3.13 at
            // 0.8.
            if (at.y > -0.5f / scale - 2.5f) at.y -= step;
            else boss->motion = Boss::MoveUp;
            return;
        case Boss::MoveUp:
            if (at.y < 2.6f) at.y += step;
            else pickTarget(random);
    }
}

std::optional<Block> Block::Shoot(float seconds, engine::Random& random) {
    boss->fireTimer += seconds;
    if (boss->fireTimer <= boss->fireRate) return {};
    boss->fireTimer = 0;
    boss->fireRate = random.range(0.5f, 2.0f);
    constexpr float shotSpeed = 1.7f;
    // The shot keeps wave 0, so it does not hold back the next wave. A boss of 60 hit points drops
    // blocks of 6 to 8.
    return Block{.at = at + Vec2{0, -1.5f},
                 .hp = drawHp(random, baseHp / 10, baseHp / 10 * 1.5),
                 .speed = 2 * shotSpeed,
                 .scale = 0.75f,
                 .colorIndex = random.range(0, colors),
                 .earnScore = false};
}

}  // namespace Tovani::Game::Racing::PB
