#pragma once
#include "games/racing/zedezadureve/road.h"

namespace Tovani::Game::ZedezaDureve {

enum class GameState { Prepare, Playing, GameOver };

struct PlayerController {
    static constexpr float initialSpeed = 40, increaseSpeedFactor = 150;
    static constexpr float horizontalThresholdSwipe = 0.06f, verticalThresholdSwipe = 0.1f;
    /// Steps of speed are measured in frames of this length, whatever the display does.
    static constexpr float frameTime = 1.0f / 30;

    struct Swiped {
        int side = 0;  ///< the lane change that began
        bool boost = false;
    };

    Vec2 position;
    float currentSpeed = playerSpeed, initialHealth = 5;
    bool particle = false;  ///< the speed effect
    LaneChange turn;

    bool finishTurn() const { return !turn.running(); }
    Rect box() const { return Rect::centred(position, {carWidth, 4.4f}); }
    Vec2 velocity() const { return {turn.running() ? turn.by / turn.seconds : 0, currentSpeed}; }

    Swiped swipe(Vec2 way);  ///< from press to release, in screen widths and heights
    void climbFromInitialSpeed();
    void steer(float dt);
    void drive(float dt);

private:
    void IncreaseCurrentSpeed();

    std::optional<float> untilIncrease;
    float sinceRelease = 0;
};

/// One run.
class Drive {
public:
    struct Events {
        int gold = 0;
        CarController* struck = nullptr;
        bool died = false;
    };

    explicit Drive(engine::Random random) : road(random) {}

    GameState state = GameState::Prepare;
    Road road;
    PlayerController player;
    int score = 0;

    void StartGame(bool isRestart);  ///< does nothing during play
    /// After the end the traffic goes on, and stops where it meets the player's wreck.
    Events advance(float dt);

private:
    void crashInto(CarController& car, Events& events);

    float untilPoint = 0.5f;
};

}  // namespace Tovani::Game::ZedezaDureve
