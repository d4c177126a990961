#pragma once
#include <deque>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Boring::CM {

using engine::Vec2;

constexpr engine::Rect borders{-2.95f, -4.5f, 5.9f, 8.05f};
constexpr float stepSeconds = 0.02f;

/// One line.
struct Maker {
    std::vector<Vec2> points;
    void UpdateLine(Vec2 point);
};

/// The lines on the field, oldest first, and the rope that they are drawn from: a unit a frame.
struct Creator {
    static constexpr int lineReward = 40, maxObjects = 4;
    static constexpr float timeToDestroy = 4;
    bool destroyImmediately = false, infiniteLine = false;
    int maxPoints = 300;
    std::deque<Maker> lines;
    bool drawing = false;  ///< the newest line still grows
    float time = 0;        ///< since the last line expired

    void press();
    void release();
    void grow(Vec2 point);
    void DestroyOverTime(float seconds);
    void DestroyAll();
};

struct MonsterMovement {
    static constexpr float radius = 0.38f, enemyVelocity = 10, restSpeed = 0.05f;
    static constexpr float timeToTurn = 1.5f, timeToDestroy = 1.9f;
    int kind;  ///< 0 to 3
    Vec2 at, velocity = {};
    float time = 0;  ///< at rest, without a break
    float age = 0;

    /// Lines and borders leave it no room on any side. That wedges it: its pushes come to nothing.
    bool penned(const Creator& creator) const;
    void move(Vec2 push, const Creator& creator);
};

enum class Why : uint8_t { rope, time, monsters };

struct Event {
    enum Kind : uint8_t { appeared, caught, lineReward, timeReward } kind;
    Vec2 at = {};
};

/// One run.
class Hunt {
public:
    static constexpr int numberOfInitialEnemys = 2, mostEnemys = 5;
    static constexpr float timeToInstantiateEachEnemy = 3.2f, maxTime = 30, timeReward = 2.5f;
    Creator creator;
    std::vector<MonsterMovement> monsters;
    int score = 0;
    float timeLeft = maxTime;
    std::optional<Why> over;

    void StartGame(engine::Random& dice);
    void step(engine::Random& dice);         ///< every `stepSeconds`
    void frame(Vec2 finger, float seconds);  ///< after presses and releases
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    float time = 0;  // since the last monster came
    bool isAddingLine = false, addTime = false;
    std::vector<Event> events;

    void create(engine::Random& dice, Vec2 at);
    void moveMonsters(engine::Random& dice);
    void Timer();
    void GameOver(Why why);
};

}  // namespace Tovani::Game::Boring::CM
