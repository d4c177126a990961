#pragma once
#include <variant>
#include <vector>

#include "engine/core/random.h"
#include "games/racing/ecc/car.h"

namespace Tovani::Game::Racing::ECC {

/// What lies on the field for a while.
struct Lying {
    Vec2 position{};
    float yaw = 0, age = 0;
    float removeAfterTime = 16;
};

struct ECCItem {
    enum Function { none, ChangeScore, ChangeHealth } touchFunction = ChangeScore;
    float functionParameter = 100;  ///< is also what it adds to the cash
    float randomRotation = 360;
    Lying at{};
    static constexpr float radius = 0.9f;
};

struct ECCObstacle {
    enum Kind { bale, pumpkin, tree, mud } kind = bale;
    float damage = 1;  ///< in every step in which a car overlaps it
    float radius = 0.8f;
    bool removeOnHit = false;
    float randomRotation = 360;
    Lying at{};
};

struct SpawnGroup {
    using Template = std::variant<ECCCar, ECCItem, ECCObstacle>;
    std::vector<Template> spawnObjects;  ///< used in turn
    float spawnRate = 5;
    Vec2 spawnObjectDistance{10, 20};
    float spawnRateCount = 0;
    size_t spawnIndex = 0;
};
std::vector<SpawnGroup> fieldSpawnGroups();

struct Event {
    enum Kind { hit, hurt, wrecked, smashed, splashed, taken } kind;
    Vec2 position;
    SpawnGroup::Template what;  ///< the car that was hit or wrecked; the obstacle; the item
};

/// One run: the player's car, what chases it and what lies about.
class ECCGameController {
public:
    explicit ECCGameController(engine::Random random) : random(random) {}
    static constexpr float physicsStep = 0.01f, gameOverDelay = 1.2f;

    ECCCar playerObject;  ///< where it was last, once the game is over
    std::vector<ECCCar> chasers;
    std::vector<ECCItem> items;
    std::vector<ECCObstacle> obstacles;
    std::vector<SpawnGroup> spawnGroups = fieldSpawnGroups();
    Terrain terrain;  ///< none: a flat ground goes along with the player

    float startDelay = 1;
    int scorePerSecond = 1;
    bool gameStarted = false, isGameOver = false;
    float playerDirection = 0, time = 0;
    int score = 0, destroy_car = 0;
    float cash = 0;
    std::optional<ECCObstacle::Kind> lastObstacle;  ///< none: a car dealt the player's last damage

    void StartGame(const ECCCar& car);
    void advance(float seconds, float steering);
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

    void ChangeScore(int changeValue) { score += changeValue; }
    void ChangeHealth(ECCCar& car, float changeValue);
    void Spawn(SpawnGroup::Template thing, Vec2 spawnObjectDistance);
    float steeringOf(const ECCCar& chaser) const;

private:
    engine::Random random;
    std::vector<Event> events;
    float unstepped = 0, nextScore = 0;

    void drive(ECCCar& car, float seconds);
    void spawnDue(float seconds);
    void step();
    void ram(ECCCar& car, ECCCar& other);
    void runInto(ECCCar& car);
    void DelayedDie(ECCCar& car);
    void Die(const ECCCar& car);
};

}  // namespace Tovani::Game::Racing::ECC
