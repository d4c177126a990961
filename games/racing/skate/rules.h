#pragma once
#include <optional>

#include "games/racing/skate/slope.h"

namespace Tovani::Game::Racing::SS {

enum class GameState { Prepare, Playing, Revive, GameOver };
enum class PlayerState { Prepare, Living, Die };

/// The skater. Headings are degrees to the right of straight downhill.
struct PlayerManager {
    static constexpr float minMovingSpeed = 30, maxMovingSpeed = 60, movingSpeedIncreaseAmount = 2;
    static constexpr int survivingTimeToInceaseMovingSpeed = 40;
    static constexpr float turningSpeed = 80, limitTurningAngle = 45, flashingTime = 1, limit = 25, radius = 1.1f;

    PlayerState playerState = PlayerState::Prepare;
    Vec2 position;
    float heading = 0, handRoll = 0, movingSpeed = minMovingSpeed;
    float flashing = 0;  ///< seconds for which it still touches nothing

    bool living() const { return playerState == PlayerState::Living; }
    bool blinkedOut() const { return std::fmod(flashing, 0.1f) > 0.05f; }
    Vec2 movingDirection() const { return Vec2{0, 1}.rotated(-heading); }
    void move(bool touched, float seconds);
    void standUp();  ///< where it fell; in the middle when that is beside the fence
};

/// One run: its state, the score, and what grows with the score.
class GameController {
public:
    static constexpr int survivingTimeToChangeObstacle = 30, survivingTimeToIncreaseMaxObstacle = 60;
    static constexpr int maxObstacleIncreaseAmount = 1, reviveWaitTime = 4;
    static constexpr float crashTime = 1.5f;

    struct Events {
        std::vector<Vec2> coins;
        bool crashed = false, leftSlope = false, over = false, faster = false;
    };

    explicit GameController(engine::Random random) : slope(random) {}

    GameState gameState = GameState::Prepare;
    Slope slope;
    PlayerManager player;
    int score = 0;
    bool IsRevived = false;
    std::optional<ObstacleController> struck;  ///< what the skater lies in front of

    void PlayingGame();  ///< does nothing during play
    void Revive() { gameState = GameState::Revive; }
    void SetContinueGame();
    Events advance(bool touched, float seconds);

private:
    bool countPoint();  // true: the speed rose
    void touchThings(Events& events);

    double untilPoint = 0, untilOver = 0;
};

}  // namespace Tovani::Game::Racing::SS
