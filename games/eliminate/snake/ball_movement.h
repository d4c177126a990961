#pragma once
#include <algorithm>
#include <cmath>
#include <optional>

namespace Tovani::Game::Eliminate::SS {

/// The head climbs steadily, and goes sideways as far as the finger does.
class BallMovement {
public:
    static constexpr float DragSpeed = 50, MinHorizontalSpeed = -15, MaxHorizontalSpeed = 15, VerticalSpeed = 5;

    /// The sideways speed for one physics step, from the finger's place in the world, if one is down. Speeds are
    /// whole numbers up to a limit; what that leaves over is caught up with later.
    float steer(std::optional<float> mouseCurrentPos) {
        if (!mouseCurrentPos || !mousePreviousPos) return mousePreviousPos = mouseCurrentPos, 0.0f;
        const float wanted = std::trunc((*mouseCurrentPos - *mousePreviousPos) * DragSpeed);
        const float speed = std::clamp(wanted, MinHorizontalSpeed, MaxHorizontalSpeed);
        *mousePreviousPos += speed / DragSpeed;
        return speed;
    }

private:
    std::optional<float> mousePreviousPos;  // where the head has followed it to
};

/// After a hit the snake reels, and can't hit again.
class BallMovementManager {
public:
    static constexpr float currentDelayBetweenHits = 0.15f;

    bool isHitting() const { return remainingTimeBeforeCanHitAgain > 0; }
    bool canHit() const { return !isHitting(); }
    void hit() { remainingTimeBeforeCanHitAgain = currentDelayBetweenHits; }
    void step(float seconds) {
        remainingTimeBeforeCanHitAgain = std::max(0.0f, remainingTimeBeforeCanHitAgain - seconds);
    }

private:
    float remainingTimeBeforeCanHitAgain = 0;
};

}  // namespace Tovani::Game::Eliminate::SS
