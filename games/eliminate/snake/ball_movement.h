#pragma once
#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace Tovani::Game::Eliminate::SS {

/// The head climbs steadily, and goes sideways as the finger does.
class BallMovement {
public:
    static constexpr float DragSpeed = 50, MinHorizontalSpeed = -15, MaxHorizontalSpeed = 15, VerticalSpeed = 5;

    /// The sideways speed for one physics step, a whole number: the finger's way since the last one. What a finger does
    /// beyond the limits is lost, so the head rests when it does.
    float steer(std::optional<float> mouseCurrentPos) {
        const std::optional<float> from = std::exchange(mousePreviousPos, mouseCurrentPos);
        if (!mouseCurrentPos || !from) return 0;
        return std::clamp(std::trunc((*mouseCurrentPos - *from) * DragSpeed), MinHorizontalSpeed, MaxHorizontalSpeed);
    }

private:
    std::optional<float> mousePreviousPos;  // in the world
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
