#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Boring::HTB {

using engine::Vec2;

enum class GameState : uint8_t { idle, playing, pause, gameOver };

/// From the middle of the view: the solid banks, and the two walls that take hit points.
constexpr float bank = 3, upperWall = 4.55f, DownWall = -5.05f;
constexpr float ballRadius = 0.46f, blockRadius = 0.19f;

struct Ball {
    Vec2 at, velocity = {};
    float angle = 0, spin = 0;
};

struct Block {
    Vec2 at;
    float laidAt;  ///< by `River::clock`
};

struct Event {
    enum Kind : uint8_t { knock, hitAbove, hitBelow } kind;
    Vec2 at;
};

/// The sinking view, the ball in it and the blocks laid so far.
class River {
public:
    static constexpr float Speed = 0.02f / 0.02f;  ///< 0.02 units in each step of 0.02 s
    GameState state = GameState::idle;
    Ball player{{0, 4}};
    std::vector<Block> blocks;
    float viewY = 0, clock = 0;
    int hp = 1, score = 0;

    void PlayGame() { inPlay = true; }
    void setPaused(bool paused);
    bool lay(Vec2 at);
    void advance(float seconds);
    std::vector<Event> takeEvents() { return std::exchange(events, {}); }

private:
    bool inPlay = false, inWall = false;
    float startDelay = 0.2f, nextScore = 1;
    std::vector<Event> events;

    void roll(float seconds);
    void bounce(Vec2 normal, float bounciness);
    void meetWalls();
};

}  // namespace Tovani::Game::Boring::HTB
