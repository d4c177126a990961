#pragma once
#include <vector>

#include "engine/core/math.h"

namespace Tovani::Game::Eliminate::SS {

/// Balls in a row that follow the way their first one took.
class BallSnake {
public:
    static constexpr float spacing = 0.75f, trailResolution = 0.1f;
    static constexpr int startBallCount = 5;

    void launchSnake(engine::Vec2 position);
    void createBalls(int count);          ///< at the tail
    void updateSnake(engine::Vec2 head);  ///< the first ball stands here now
    /// The first ball is used up, and the second takes over beside where it was. False: that was the last.
    bool hit(engine::Vec2 block);
    void revive();  ///< below the block that took the last ball, with twenty more

    int ballCount() const { return static_cast<int>(balls.size()); }
    const std::vector<engine::Vec2>& all() const { return balls; }
    engine::Vec2 mainBall() const { return balls.front(); }

private:
    std::vector<engine::Vec2> balls, points;  // points: the way, newest first
    engine::Vec2 vector;                      // the block that took the last ball
};

}  // namespace Tovani::Game::Eliminate::SS
