#pragma once
#include <vector>

#include "games/racing/pb/block.h"
#include "games/racing/pb/plane.h"

namespace Tovani::Game::Racing::PB {

struct Event {
    enum Kind : uint8_t { shot, hit, glanced, destroyed, exploded, boosted, bossComes, bossDives, crashed } kind;
    Vec2 at;
    std::optional<Block> block = {};
};

/// The waves and all that flies, over the runs of one visit.
class GameManager {
public:
    /// `aspect`: the screen's width over its height.
    GameManager(float aspect, uint64_t seed) : colliderLine((0.5625f - aspect) / 0.05f + 6), random(seed) {}

    Player player;
    std::vector<Block> blocks;
    std::vector<Ball> balls;
    std::vector<Boost> boosts;
    int score = 0, wave_number = 0, destroyed = 0;
    int averageHp = 6;
    int doubleScore = 0;   ///< runs that still earn double points
    bool isPaused = true;  ///< no wave comes

    static int firstAverageHp(int damageLevel);
    void reset(int damageLevel, int dmg, float atkSpeed);  ///< for a new run, whose waves wait for `isPaused`
    void clear();                                          ///< a run is given up
    void advance(float seconds);
    void SpawnWave();
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    void spawnBlocks();
    void spawnBoss();
    void add(Block block);
    void moveBlocks(float seconds);
    void moveBalls(float seconds);
    void hit(Block& block, const Ball& ball);
    void SetScore(double addPoints);
    void fly(float seconds);
    void crash(const Block& into);

    static constexpr float spawnLine = -1;
    struct MoveDown {
        float y, speed;
    } currentWave{6.5f, 0};  // the marker of the newest wave's end
    int increaseHp = 0, boostFrequency = 0;
    float colliderLine;
    engine::Random random;
    std::vector<Event> events;
};

}  // namespace Tovani::Game::Racing::PB
