#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Boring::CTE {

using engine::Vec2;

constexpr float catcherHeight = -2.7f, catcherReach = 0.85f, missHeight = -4.5f;

struct Ball {
    Vec2 at;
    float gravityScale, speed = 0;
};

struct LoadBalls {
    static constexpr int increaseBallSpeedEveryThisAmountOfWaves = 3;
    float ballWaveTimer = 1, ballSpeed = 0.1f, timer = 0;
    int waveCounter = 0;

    /// Once a frame; true when a ball is due.
    bool advance(float seconds, engine::Random& dice);
};

/// The catcher follows the last finger that took hold of it, and keeps the offset at which it did.
struct DragController {
    float x = 0, deltaPosition = 0;
    int fingerIndex = -1;

    void onDragStart(int finger, Vec2 at);
    void onDrag(int finger, Vec2 at);
    void onDragEnd(int finger);
};

struct Event {
    enum Kind : uint8_t { caught, missed } kind;
    Vec2 at;
};

/// One run.
struct Barn {
    LoadBalls spawner;
    DragController player;
    std::vector<Ball> balls;
    int score = 0;
    bool over = false;

    std::vector<Event> advance(float seconds, engine::Random& dice);
};

/// Two tiles that rise frame by frame, also while time stands.
struct BackgroundMovement {
    static constexpr float backgroundMovementSpeed = 0.005f, tile = 12.8f;
    float backgrounds[2]{0, -tile};

    void advance();
};

}  // namespace Tovani::Game::Boring::CTE
