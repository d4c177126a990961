#pragma once
#include <optional>

#include "engine/core/random.h"

namespace Tovani::Game::Agile::CR {

enum class Level { MEDIUM, HARD };

/// The wheel, with a colour on each side. Lengths are units of the screen.
class PlayerController {
public:
    static constexpr float rotateSpeed = 600;  ///< degrees a second

    explicit PlayerController(Level level)
        : sides(level == Level::HARD ? 6 : 4), inner(level == Level::HARD ? 262 : 240) {}

    /// 1 turns right (clockwise), -1 left. False while it is still turning: such a tap is lost.
    bool ToRotate(int horizontal);
    void SmoothRotate(float seconds);

    const int sides;
    const float inner;    ///< from the middle to a side
    float outer() const;  ///< from the middle to a corner
    float rotateAngle() const { return 360.0f / static_cast<float>(sides); }
    bool rotating() const { return curEuler != wanted; }
    float angle() const { return curEuler; }  ///< degrees, counter-clockwise
    int top() const;                          ///< the side that is on top
    /// How often to turn, to the left when above 0, to bring a colour on top.
    int turnsTo(int colour) const;
    float surface(float radius) const;  ///< how high the middle of a ball is when it touches

private:
    float curEuler = 0, wanted = 0;
};

struct BallController {
    static constexpr float radius = 56, gravity = 1370;  ///< one has landed before the next falls
    int colour;
    float height, speed;
};

/// Balls fall on the wheel, and land on whatever side is on top. Heights count from the wheel's middle.
class GameController {
public:
    static constexpr float SpawnPoint = 890, spawnEvery = 1.5f;

    explicit GameController(Level level) : level(level), wheel(level) {}

    struct Landing {
        int ball, side;
        bool matches() const { return ball == side; }
    };
    std::optional<Landing> advance(float seconds, engine::Random& random);

    const Level level;
    PlayerController wheel;
    int nextBall = 0;  ///< the colour that the indicator shows
    int score = 0;
    bool gameOver = false;
    const std::optional<BallController>& falling() const { return ball; }

private:
    float untilSpawn = 0;
    std::optional<BallController> ball;

    void SpawnBall(engine::Random& random);
    void UpdateNextBall(int index) { nextBall = index; }
    void Score() { ++score; }
    void GameOver() { gameOver = true; }
};

}  // namespace Tovani::Game::Agile::CR
