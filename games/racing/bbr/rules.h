#pragma once
#include "engine/scene/follow.h"
#include "engine/scene/tween.h"
#include "games/racing/bbr/course.h"

namespace Tovani::Game::Racing::BBR {

/// The rocket.
struct Player {
    static constexpr float angleLimit = 120, normalJumpPower = 30, specialJumpPower = 2;
    static constexpr float gravity = 4.5f, damping = 0.93f;
    static constexpr float radius = 0.38f, halfLength = 0.45f;  ///< of its hull

    Vec2 at, velocity;
    float angle = 0;  ///< counter-clockwise from upright
    float rotationSpeed = 80;
    bool isWaiting = true;
    float sincePowerJump = 100;

    bool isJumping() const { return sincePowerJump < 0.5f; }
    bool shielded() const { return sincePowerJump < 1.5f; }
    Vec2 heading() const { return Vec2{0, 1}.rotated(angle); }
    bool touches(const RoundShape& shape) const;

    void swing(float seconds);
    void thrust(float power) { velocity = heading() * power; }
    void damp() { velocity = velocity.length() > 0.03f ? velocity * damping : Vec2{}; }
};

/// The camera: sideways and up with the rocket, and never down.
struct FollowPlayer {
    static constexpr float smoothTime = 0.3f, yOffset = 3;
    Vec2 at{0, yOffset};
    engine::Follow<Vec2> smooth;
    void follow(Vec2 player, float seconds);
};

enum class GameState : uint8_t { idle, playing };
enum class Loss : uint8_t { none, circle, rectangle, fell };

/// One run, a frame at a time.
class PlayManager {
public:
    PlayManager(Vec2 view, uint64_t seed);

    const DisplayManager display;
    GameState state = GameState::idle;
    Player player;
    FollowPlayer camera;
    ObstacleManager course;
    float hueValue;
    Loss loss = Loss::none;

    struct Happened {
        bool hitWall = false, tookItem = false, lost = false;
    };
    Happened advance(float seconds);  ///< with 0, in a pause, the rocket keeps its speed and its shield
    bool tap();                       ///< false when it does nothing
    int score() const { return static_cast<int>(player.at.y) / 2; }
    float bottom() const { return camera.at.y - display.DISPLAY_HEIGHT / 2; }

private:
    void changeBackgroundColor();
    bool fly(float seconds);
    bool takeItem();
    Loss findLoss() const;
};

}  // namespace Tovani::Game::Racing::BBR
