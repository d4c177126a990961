#pragma once
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Boring::BB {

using engine::Vec2;

enum class PlayMode : uint8_t { Endless, Sliding, TimeChallenge };
constexpr const char* modeNames[]{"Endless", "Sliding", "TimeChallenge"};

constexpr float hoopHeight = 1.3f, hoopRadius = 0.74f, failHeight = -1.5f;
constexpr float nearRadius = 0.7f, farRadius = 0.42f;  ///< of the ball, in the hand and at the wall
constexpr Vec2 spawner{0, -3.7f};
constexpr float SpawnPoint[]{-1.35f, -0.9f, -0.45f, 0, 0.45f, 0.9f, 1.35f};
constexpr float mulDistaceDrag = 1.5f, allowFireDistance = 2.9f;

/// The way a ball leaves that is pulled towards `pull`.
Vec2 throwDirection(Vec2 pull);
std::string clockText(float seconds);  ///< "20,00"

struct Basket {
    static constexpr Vec2 centerDes{0, hoopHeight}, des1{1.9f, hoopHeight}, des2{-1.9f, hoopHeight};
    static constexpr Vec2 Destination[]{{-1.1f, hoopHeight}, {1.1f, hoopHeight}, {0, hoopHeight - 0.5f}};
    static constexpr float speed = 1;
    Vec2 at = centerDes;
    int currentDestination = 0;
    bool allowMoving = false;

    void move(PlayMode mode, float seconds);
};

struct Ball {
    Vec2 at, velocity = {};
    float angle = 0, spin = 0, radius = nearRadius;
    float age = 0, sinceEnd = 0;
    bool falling = false;  ///< from then on it meets the rim, and passes behind the net
    bool isPerfect = true, end = false, metStar = false;

    void Fire(Vec2 direction);
    void fly(float seconds);
};

struct Star {
    Vec2 at;
    bool collected = false;
};

struct Event {
    enum Kind : uint8_t { bounce, perfect, basket, star, miss, timeUp } kind;
    Vec2 at = {};
    int points = 0;
    float earning = 0;
};

/// One run: the waiting ball, those in the air, the basket, the star and the clock.
class Court {
public:
    explicit Court(engine::Random& dice, PlayMode mode = PlayMode::Endless) : Mode(mode), dice(&dice) {}

    static constexpr float timer = 20, timerToMove = 12, percentShowStar = 20;
    PlayMode Mode;
    Basket basket;
    std::optional<Ball> waiting = Ball{spawner};
    std::vector<Ball> flying;
    std::optional<Star> star;
    Vec2 starCounter;  ///< where a collected star flies to
    int score = 0, combo = 1;
    float timeLeft = timer;
    bool isRunning = false, over = false;

    bool pulledEnough(Vec2 finger) const;
    void Fire(Vec2 finger);
    void GameOver();
    void advance(float seconds);
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    engine::Random* dice;
    float spawnDelay = 0;
    std::vector<Event> events;

    void step(Ball& ball, float seconds);
    void bounceOff(Ball& ball, Vec2 rim);
    void count(Ball& ball);
    void SpawnTheStar();
};

}  // namespace Tovani::Game::Boring::BB
