#pragma once
#include <optional>
#include <utility>

#include "engine/core/random.h"
#include "games/defence/vovozu/dice.h"

namespace Tovani::Game::VovoZU {

// World units, from the middle of the table.
constexpr int cellCount = 15;
constexpr Vec2 spawnPoint{-46, -21}, WavePoints[]{{-46, 41}, {46, 41}, {46, -17}};
constexpr Vec2 cellPlace(int cell) { return {15.2f * (cell % 5 - 2), 23 - 16.6f * (cell / 5)}; }

struct Enemy {
    int id = 0;
    enum Kind : uint8_t { plain, fast, tough, boss } kind = plain;
    float hp = 1, startSpeed = 18, slowTimer = 0, pct = 0;
    Vec2 at = spawnPoint;
    size_t wavepointIndex = 0;
    float age = 0, sinceHit = 1, sinceDeath = -1;

    bool alive() const { return sinceDeath < 0; }
    void Slow(float percent);
    void TakeDamage(int dmg) { hp -= dmg, sinceHit = 0; }
};

struct Bullet {
    Type type;
    Vec2 at;
    int target, damage, howmanySplits = 0;
    float speed = 70, slowpercent = 0, explosionRadius = 0;
};

struct Event {
    enum Kind : uint8_t { shot, impact, gold, killed, cleared, arrived } kind;
    Vec2 at = {};
    int number = 0;  ///< coins, or the die's type
};

enum class Drop : uint8_t { refused, notEnoughMoney, moved, bought, merged };

/// The board, the purse and the waves.
class GameManager {
public:
    explicit GameManager(engine::Random& dice) : dice(&dice) {}

    static constexpr float deathTime = 0.4f;
    std::array<std::optional<Item>, cellCount> slots;
    std::vector<Enemy> enemies;
    std::vector<Bullet> bullets;
    int coins = 20, score = 0, waveIndex = 0, EnemiesAlive = 0, allEnemy = 0;
    bool playing = false;  ///< from the first wave on, the others follow by themselves

    int cost(Type type) const;
    bool matches(int from, int to) const;  ///< the two cells' dice could be merged
    Drop buy(Type type, int cell);
    Drop move(int from, int to);

    void NextWave();
    /// After a `cleared` event everything stands as it is to be saved, until the next call.
    void advance(float seconds);
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    int toSpawn = 0, lastId = 0;
    float spawnWait = 0;
    std::vector<Event> events;

    int aboutWave();
    void SpawnEnemy();
    void walk(Enemy& enemy, float seconds);
    void UpdateCoins(Vec2 at);
    Enemy* find(int id);
    int nearest(Vec2 from, size_t which) const;
    void work(Item& die, float seconds);
    void Shoot(const Item& die, Point& point);
    bool fly(Bullet& bullet, float seconds);
    void Explode(const Bullet& bullet);
};

}  // namespace Tovani::Game::VovoZU
