/*
 * Simulates one run. In each frame advance() drives the cars, ages and lays out things, steers the
 * chasers and removes wrecks that are due. It then settles contacts in fixed steps, so that damage
 * dealt per step doesn't depend on the frame rate. Damage goes through ChangeHealth(), which
 * either ends the run or starts a chaser's delayed death. StartGame() must come first, as
 * advance() does nothing before it.
 */
#include "games/racing/ecc/rules.h"

#include "platform/kit/geometry.h"

namespace Tovani::Game::Racing::ECC {

using namespace engine;

// After its templates, a group gives the seconds between spawns and the range of distances from
// the player. Mud isn't removed, so its 1/40 is charged per 0.01 s step: 2.5 health a second.
std::vector<SpawnGroup> fieldSpawnGroups() {
    const ECCCar saloon{.model = ECCCar::saloon, .health = 1, .speed = 9.5f, .rotateSpeed = 140},
        police{.model = ECCCar::police, .health = 2, .speed = 10.5f, .rotateSpeed = 170},
        racer{.model = ECCCar::racer, .health = 1, .speed = 12.5f, .rotateSpeed = 130},
        van{.model = ECCCar::van, .health = 2, .speed = 9, .rotateSpeed = 150},
        truck{.model = ECCCar::truck, .health = 4, .speed = 9, .rotateSpeed = 100, .damage = 2, .length = 3.2f};
    const ECCItem coin{.functionParameter = 5}, repair{.touchFunction = ECCItem::ChangeHealth, .functionParameter = 2};
    const ECCObstacle bale{.radius = 0.85f, .removeOnHit = true},
        pumpkin{.kind = ECCObstacle::pumpkin, .radius = 0.65f, .removeOnHit = true},
        tree{.kind = ECCObstacle::tree, .damage = 2, .radius = 0.55f, .removeOnHit = true},
        mud{.kind = ECCObstacle::mud, .damage = 1 / 40.0f, .radius = 1.15f};
    return {{{saloon, saloon, police, saloon, van, racer}, 2.2f, {26, 30}},
            {{police, racer, police, truck}, 7, {30, 36}},
            {{coin, coin, coin, coin, coin, coin, coin, coin, coin, repair}, 1.6f, {8, 18}},
            {{bale, tree, pumpkin, bale, mud, tree}, 0.5f, {9, 20}}};
}

// The first point falls due when startDelay, 1 s, has passed. The starting health becomes the cap
// for later repairs.
void ECCGameController::StartGame(const ECCCar& car) {
    playerObject = car;
    playerObject.healthMax = car.health;
    nextScore = startDelay;
    gameStarted = true;
}

void ECCGameController::advance(float seconds, float steering) {
    if (!gameStarted) return;
    time += seconds;
    if (!isGameOver) {
        for (; time >= nextScore; nextScore += 1) ChangeScore(scorePerSecond);
        if (startDelay > 0) startDelay -= seconds;
        else playerObject.Rotate(playerDirection = steering, seconds, time);
        drive(playerObject, seconds);
    }
    spawnDue(seconds);
    for (ECCCar& car : chasers) {
        drive(car, seconds);
        // A dying car keeps the target from DelayedDie(); the others follow the player.
        if (car.diesIn) *car.diesIn -= seconds;
        else car.targetPosition = playerObject.position;
        car.Rotate(steeringOf(car), seconds, time);
    }
    // The predicate runs once per car, so Die() counts each wreck once, while its data is still
    // there.
    std::erase_if(chasers, [this](const ECCCar& car) { return car.diesIn && *car.diesIn <= 0 && (Die(car), true); });
    // What is left below 0.01 s waits for the next call: at 1/60 s the first frame makes one step,
    // the second two.
    for (unstepped += seconds; unstepped >= physicsStep; unstepped -= physicsStep) step();
}

void ECCGameController::drive(ECCCar& car, float seconds) {
    car.position += car.heading() * (car.speed * seconds);
    if (terrain) car.DetectGround(terrain);
    // The count stands still at zero health, so a wreck that has just struck can't strike again
    // before it is removed.
    if (car.hurtDelayCount > 0 && car.health > 0) car.hurtDelayCount -= seconds;
}

void ECCGameController::spawnDue(float seconds) {
    const auto stayedLongEnough = [](const auto& thing) { return thing.at.age >= thing.at.removeAfterTime; };
    for (ECCItem& item : items) item.at.age += seconds;
    for (ECCObstacle& obstacle : obstacles) obstacle.at.age += seconds;
    std::erase_if(items, stayedLongEnough);
    std::erase_if(obstacles, stayedLongEnough);

    // At most one spawn per group and call. Counts start at 0, so the first comes at once. An
    // empty list must be skipped, or the modulo would divide by zero.
    for (SpawnGroup& group : spawnGroups) {
        if (group.spawnRateCount > 0) {
            group.spawnRateCount -= seconds;
        } else if (!group.spawnObjects.empty()) {
            Spawn(group.spawnObjects[group.spawnIndex], group.spawnObjectDistance);
            group.spawnIndex = (group.spawnIndex + 1) % group.spawnObjects.size();
            group.spawnRateCount = group.spawnRate;
        }
    }
}

// The thing lies in a random direction from the player, and adding 180 turns it back to face the
// player: outwards 90 gives yaw 270.
void ECCGameController::Spawn(SpawnGroup::Template thing, Vec2 spawnObjectDistance) {
    const auto outwards = static_cast<float>(random.range(0, 360));
    const Vec2 place =
        playerObject.position + headingOf(outwards) * random.range(spawnObjectDistance.x, spawnObjectDistance.y);
    const auto lay = [&](auto one, auto& among) {
        one.at.position = place;
        one.at.yaw = outwards + 180 + random.range(-one.randomRotation, one.randomRotation);
        among.push_back(one);
    };
    if (auto item = std::get_if<ECCItem>(&thing)) return lay(*item, items);
    if (auto obstacle = std::get_if<ECCObstacle>(&thing)) return lay(*obstacle, obstacles);
    ECCCar& car = chasers.emplace_back(std::get<ECCCar>(thing));
    car.position = place;
    car.yaw = outwards + 180;
    car.healthMax = car.health;
    car.chaseAngle = random.range(car.chaseAngleRange.x, car.chaseAngleRange.y);
    car.speed += random.range(0.0f, car.speedVariation);
}

// Two parallel feelers, detectAngle apart, reach detectDistance ahead. The one on side 1 is asked
// first, so -1 wins when both are blocked. A chaser from the list must be passed as that very
// element: it is told from the others by address, and a copy would meet its original.
float ECCGameController::steeringOf(const ECCCar& chaser) const {
    const Vec2 heading = chaser.heading(), direction = chaser.targetPosition - chaser.position;
    for (float side : {1.0f, -1.0f}) {
        if (!chaser.avoidObstacles) break;
        const Vec2 from = chaser.position - heading.perpendicular() * (side * chaser.detectAngle / 2),
                   to = from + heading * chaser.detectDistance;
        const auto meetsCar = [&](const ECCCar& car) { return &car != &chaser && car.crosses(from, to); };
        const auto meetsObstacle = [&](const ECCObstacle& one) {
            return distanceToSegment(one.at.position, from, to) < one.radius;
        };
        if ((!isGameOver && meetsCar(playerObject)) || std::ranges::any_of(chasers, meetsCar) ||
            std::ranges::any_of(obstacles, meetsObstacle))
            return -side;
    }
    // Within chaseAngle it drives straight on: with 20, a target 6 degrees off gives 0, one 45
    // degrees off a turn.
    const float off = std::fabs(Math3D::signedAngle(heading, direction));
    return off > chaser.chaseAngle ? ECCCar::ChaseAngle(heading, direction) : 0;
}

// Taking k below i meets each pair of chasers once. Both rams are tried even if the first destroys
// its victim, so two cars can wreck each other. A meeting may end the game, so isGameOver is read
// for each chaser.
void ECCGameController::step() {
    for (size_t i = 0; i < chasers.size(); ++i) {
        const auto meet = [&](ECCCar& other) {
            if (!chasers[i].touches(other)) return;
            ram(other, chasers[i]);
            ram(chasers[i], other);
        };
        if (!isGameOver) meet(playerObject);
        for (size_t k = 0; k < i; ++k) meet(chasers[k]);
        runInto(chasers[i]);
    }
    if (!isGameOver) runInto(playerObject);
    std::erase_if(items, [this](const ECCItem& item) {
        if (isGameOver || !playerObject.touches(item.at.position, item.radius)) return false;
        if (item.touchFunction == ECCItem::ChangeScore) ChangeScore(static_cast<int>(item.functionParameter));
        if (item.touchFunction == ECCItem::ChangeHealth) ChangeHealth(playerObject, item.functionParameter);
        if (item.touchFunction != ECCItem::none) cash += item.functionParameter;
        events.push_back({Event::taken, item.at.position, item});
        return true;
    });
}

// The first car deals the blow, the second takes it. The wait belongs to the dealer: after one
// blow it hurts no car until hurtDelay has passed.
void ECCGameController::ram(ECCCar& car, ECCCar& other) {
    if (car.hurtDelayCount > 0) return;
    car.hurtDelayCount = car.hurtDelay;
    if (&other == &playerObject) lastObstacle.reset();
    events.push_back({Event::hit, (car.position + other.position) / 2, other});
    ChangeHealth(other, -static_cast<float>(car.damage));
}

// The predicate deals the damage and also decides what goes, so nothing called from it may change
// the list of obstacles.
void ECCGameController::runInto(ECCCar& car) {
    std::erase_if(obstacles, [&](const ECCObstacle& obstacle) {
        if (!car.touches(obstacle.at.position, obstacle.radius)) return false;
        if (&car == &playerObject) lastObstacle = obstacle.kind;
        events.push_back(obstacle.removeOnHit ? Event{Event::smashed, obstacle.at.position, obstacle}
                                              : Event{Event::splashed, car.position, obstacle});
        ChangeHealth(car, -obstacle.damage);
        return obstacle.removeOnHit;
    });
}

void ECCGameController::ChangeHealth(ECCCar& car, float changeValue) {
    if (car.health <= 0) return;  // a car is destroyed once
    car.health = std::min(car.health + changeValue, car.healthMax);
    const bool isPlayer = &car == &playerObject;
    if (isPlayer && changeValue < 0) events.push_back({Event::hurt, car.position, car});
    if (car.health > 0) return;
    if (isPlayer) {
        // Set before Die(), so that the player's own wreck earns no cash.
        isGameOver = true;
        Die(car);
    } else if (isGameOver) {
        car.diesIn = 0.0f;
    } else {
        DelayedDie(car);
    }
}

// Setting diesIn marks the car as dying. It stays among the chasers for up to 0.8 s and pays only
// if the game is still on when it goes.
void ECCGameController::DelayedDie(ECCCar& car) {
    car.targetPosition = car.heading() * -10;
    car.leanAngle = static_cast<float>(random.range(100, 300));
    car.driftAngle = static_cast<float>(random.range(100, 150));
    car.diesIn = random.range(0.0f, 0.8f);
}

void ECCGameController::Die(const ECCCar& car) {
    ++destroy_car;
    if (!isGameOver) cash += 1;
    events.push_back({Event::wrecked, car.position, car});
}

}  // namespace Tovani::Game::Racing::ECC
