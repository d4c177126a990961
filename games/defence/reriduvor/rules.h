/*
 * Holds the state of one run and the numbers that tune it, free of screen and sound.
 * `ReridGameManager` owns the score, the fist, the imps and the rings; its owner sets `isPlaying`,
 * calls advance() each frame and collects the results with takeEvents(). Angles are in degrees and
 * grow anticlockwise, with 90 at the top.
 */
#pragma once
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::ReridUvor {

using engine::Vec2;

// World units, from the goddess.
constexpr float goddessRadius = 5, enemyRadius = 2.8f, fistRadius = 4.4f, orbit = 20;
constexpr int DefaultLives = 2;

struct ReridLevelInfo {
    // Must start at 0 and rise through the list, as AddScore() looks for the pair of entries that
    // encloses the score.
    int PoinNeeded;
    float SpeedIncrement;
};
constexpr ReridLevelInfo levelList[]{{0, 0},  {5, 0},  {10, 1.5f}, {18, 3}, {28, 4.5f},
                                     {40, 6}, {55, 8}, {70, 10},   {90, 12}};

struct ReridScoreManager {
    std::span<const ReridLevelInfo> Levels = levelList;
    int score = 0, level = 0, last_level = 0;

    int AddScore(int add);  ///< the level to announce, or 0
    float SpeedIncrement() const;
};

struct ReridPlayerController {
    static constexpr float Speed = 160, SpeedBoost = 270;
    // `timePress` is how long the present press has lasted, and 0 without one.
    float angle = 90, currentSpeed = Speed, timePress = 0;
    bool rotateToRight = true, isPushBost = false;

    void advance(float seconds, bool held, bool pressed);
    Vec2 at() const { return Vec2{orbit, 0}.rotated(angle); }
    float wayTo(Vec2 place) const;  ///< degrees: above 0 to the left round
    // With the fist at 90 and an imp at 34 the way is -56, to the right, so a fist turning right
    // is not leaving it.
    bool leaves(Vec2 place) const { return (wayTo(place) < 0) != rotateToRight; }
};

struct ReridEnemyController {
    int kind = 0;
    // The slot's base speed, plus the level's increment once `started` is set.
    float Speed = 0;
    Vec2 at = {};
    float age = 0;
    bool on = false, started = false;
};

/// A defence ring: an arc of a shield that turns round the goddess.
struct ReridAutoRotation {
    static constexpr float halfSpan = 32;
    float radius, Speed, angle;
    bool on = true;
};

struct Event {
    enum Kind : uint8_t { punched, swallowed, arrived, newLevel, warning } kind;
    Vec2 at = {};
    int number = 0;  ///< the enemy's kind, the level, or the warning's index
};

// Shared by advance() and warningText(), where it also decides from which index the marks begin to
// grow.
constexpr int warningCount = 18;
std::string warningText(int index);

/// One run.
class ReridGameManager {
public:
    // Keeps a pointer to `dice`, which must outlive the run and its copies.
    explicit ReridGameManager(engine::Random& dice);

    bool isPlaying = false;
    int Lives = DefaultLives;
    ReridScoreManager scores;
    ReridPlayerController fist;
    std::vector<ReridEnemyController> EnemyPool;
    // Radius, speed and starting angle; the outer ring turns the other way.
    std::vector<ReridAutoRotation> ExtraDefenses{{9.5f, 70, 30}, {12, -50, 200}};

    void advance(float seconds, bool held = false, bool pressed = false);
    const ReridEnemyController* nearest() const;  ///< that the fist can still meet
    // Hands over the queue and leaves it empty, so each event is seen once.
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    size_t currentPool = 0;
    int warned = 0;
    float clock = 0, nextSpawn = 0;
    std::vector<Event> events;

    void Spawn();
    void meet(ReridEnemyController& enemy);
    void DoDamage();
};

}  // namespace Tovani::Game::ReridUvor
