#pragma once
#include <optional>

#include "games/agile/fn/course.h"

namespace Tovani::Game::Agile::FN {

constexpr float frameTime = 1 / 60.0f;

/// The ninja on his course.
class FNPlayerController {
public:
    static constexpr float attackRange = 2, speed = 10, maxSpeedJump = 17, cameraOffset = 5.4f;
    static constexpr Vec2 size{0.5f, 1.3f};
    enum class Death { none, fell, hitEnemy, caught, wrongKill, hitBaby };
    enum class Act { none, jump, slash };
    struct Events {
        bool landed = false;
        std::optional<Vec2> coin;
    };
    struct Cue {
        Act act = Act::none;
        float away = 0;  ///< how much further he should run before
    };
    explicit FNPlayerController(engine::Random random, bool longStart = false) : course(random, longStart) {}

    Act CheckMovement(Vec2 viewport);             ///< a press; 0 to 1 across the screen from its lower left
    Events advance();                             ///< by `frameTime`
    const FNObstacleController* inReach() const;  ///< what a slash would hit
    Cue cue() const;                              ///< what the next thing ahead asks for
    bool isLose() const { return death != Death::none; }

    FNPlatformGenerate course;
    Vec2 position{-5, 0};  ///< of his feet
    Vec2 velocity;
    float cameraX = position.x + cameraOffset, time = 0;
    int score = 0;
    bool isTutorialMode = true, isGrounded = true, canDoubleJump = false;
    Death death = Death::none;

private:
    bool Jump();
    void Attack();
    void move();
    void meet(FNObstacleController& obstacle);
    void Die(Death why);
};

}  // namespace Tovani::Game::Agile::FN
