#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"
#include "platform/kit/hopper.h"

/// A bird that taps keep in the air, and columns with a gap that come from the right. It knows no engine.
namespace Tovani::Game::Flight {

enum class GameState : uint8_t { idle, ready, running, pause, revive, gameOver };

constexpr float groundHeight = -2.45f;

/// What one game of this kind makes differently from another.
struct Setup {
    float scrollSpeed = -1.5f, speedUp = 0;  ///< the second at every pass
    float upForce = 460;
    float halfGap = 1.3f;                    ///< of a column as it is made
    float distance = halfGap, widening = 0;  ///< the half gap that it is then given, and its growth at every spawn
    float zoneX = 0;                         ///< of the scoring zone, from the column's middle
    size_t mostColumns = 5;
    bool rushes = false;  ///< a passed column bursts, and a dead bird falls on
    float deathDelay = 0.5f;
};

struct Bird : Hopper {
    static constexpr float x = -1.8f, radius = 0.3f, mass = 2, hoverForce = 500, hoverCheck = 0.05f;
    bool isDead = false;
    float refreshTimeLeft = hoverCheck;

    engine::Vec2 at() const { return {x, y}; }
    void flap(float force) { hop(force * 0.02f / mass, 1); }  ///< the force acts for one step of 0.02 s
};

struct Column {
    static constexpr float width = 1, widestHalfGap = 1.6f;
    engine::Vec2 at;  ///< the middle of its gap
    float halfGap;
    int index;
    bool passed = false;

    void increase(float y) { halfGap = y > widestHalfGap ? halfGap : y; }
    // Neither pipe has a far end: there is no way over the top.
    engine::Rect top() const { return {at.x - width / 2, at.y + halfGap, width, 1000}; }
    engine::Rect bottom() const { return {at.x - width / 2, at.y - halfGap - 10, width, 10}; }
};

struct ColumnPool {
    static constexpr float spawnRate = 3, columnMin = -1, columnMax = 3.5f, spawnXPosition = 3.6f;
    std::vector<Column> columns;  ///< the oldest first
    float timeSinceLastSpawned = 0, distance = 0;
    float nextHeight = 0;  ///< drawn ahead, so that a picture can tell of it
    int index = 0;
};

enum class Solid : uint8_t { ground, top, bottom };

struct Event {
    enum Kind : uint8_t { hovered, flapped, scored, burst, struck } kind;
    engine::Vec2 at;  ///< of the bird, or of the column's gap
    float halfGap = 0;
};

/// One run.
class GameControl {
public:
    GameControl(const Setup& setup, uint64_t seed);

    Setup setup;
    GameState gameState = GameState::ready;
    Bird bird;
    ColumnPool pool;
    float scrollSpeed, scrolled = 0;
    int score = 0;
    bool night = false;
    Solid struck = Solid::ground;  ///< once the bird is dead

    void OnPlay();
    /// Goes on after the end with score and pace as they were, in an empty sky.
    void revive();
    std::vector<Event> advance(float seconds, bool tapped);

private:
    engine::Random random;

    void SetEnvironment() { night = random.range(0, 10) < 6; }
    void steer(float seconds, bool tapped, std::vector<Event>& events);
    void spawn(float seconds);
    void collide(std::vector<Event>& events);
    void fall();
    void pass(float step, std::vector<Event>& events);
    void BirdScored(Column& column, std::vector<Event>& events);
};

}  // namespace Tovani::Game::Flight
