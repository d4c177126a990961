#pragma once
#include <vector>

#include "engine/core/math.h"
#include "engine/core/random.h"

namespace Tovani::Game::Agile::PPK {

struct BallMove {
    static constexpr float radius = 34;
    engine::Vec2 at;
    float speed, BounceSpeed;  ///< upwards
    bool onPaddle = false, lost = false;

    void BounceStart() { speed = BounceSpeed; }
};

/// The paddle, which stands where the finger is.
struct PlayerController {
    static constexpr float reach = 420;  ///< to either side
    float x = 0;
};

/// Waves of balls that fall on one paddle, in screen units from the middle of the screen. Each wave has more balls than
/// the last and is played faster: whoever runs the clock takes `TimeSpeed()` for its speed.
class GameManager {
public:
    static constexpr engine::Vec2 spawnValues{300, 600};  ///< balls begin up to x to either side, at height y
    static constexpr float startWait = 0.8f, spawnWait = 0.36f, waveWait = 1.2f;
    static constexpr float speed = -520, BounceSpeed = 600, TimeSpeedIncrease = 0.08f;
    static constexpr int firstBallCount = 4, ballCountIncrease = 2;
    static constexpr float paddleHeight = -470, tableHeight = -640;  ///< a ball that reaches the table costs a life
    static constexpr float boundary = -1300;                         ///< where lost balls end
    static constexpr engine::Vec2 paddle{130, 16};                   ///< half its size

    struct Events {
        std::vector<engine::Vec2> returned, lost;
        bool faster = false;
    };

    explicit GameManager(engine::Random& random) : random(random) {}

    void movePaddle(float x) { playerController.x = x; }
    /// After the last life the balls on their way still come; they change nothing.
    Events advance(float seconds);

    const std::vector<BallMove>& balls() const { return flying; }
    float paddlePlace() const { return playerController.x; }
    int lives() const { return left; }
    int speedMultiplier() const { return number; }
    float TimeSpeed() const { return 1 + TimeSpeedIncrease * static_cast<float>(number - 1); }

private:
    engine::Random& random;
    std::vector<BallMove> flying;
    PlayerController playerController;
    float wait = startWait;
    int left = 3, number = 1, ballCount = firstBallCount, toCome = ballCount;

    void step(float seconds, Events& events);
    void drop(Events& events);
    void BounceBack(BallMove& ball, Events& events);
    void LifeMinus(BallMove& ball, Events& events);
    static bool DestroyByBoundry(const BallMove& ball);
    bool touchesPaddle(engine::Vec2 ball) const;
};

}  // namespace Tovani::Game::Agile::PPK
