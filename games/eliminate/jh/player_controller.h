#pragma once
#include <cstdint>

namespace Tovani::Game::Eliminate::JH {

enum class PlayerState : uint8_t { Living, PassLevel, Die };

/// The ball, which only ever moves up and down.
struct PlayerController {
    static constexpr float jumpVelocity = 12;
    static constexpr float fallingSpeed = -25;  ///< its acceleration, and its highest speed too
    static constexpr float minScale = 0.8f, maxScale = 1.2f, scalingFactor = 2;

    PlayerState playerState = PlayerState::Living;
    float height = 0;  ///< of its middle
    float scale = 1;   ///< of its width
    float currentJumpVelocity = jumpVelocity;
    float targetY = 0;  ///< what the camera follows

    bool isLiving() const { return playerState == PlayerState::Living; }
    void playerDie() { playerState = PlayerState::Die; }
    void bounce(float top) { currentJumpVelocity = jumpVelocity, targetY = top; }

    void move(float dt) {
        height += currentJumpVelocity * dt + 0.5f * fallingSpeed * dt * dt;
        currentJumpVelocity =
            currentJumpVelocity < fallingSpeed ? fallingSpeed : currentJumpVelocity + fallingSpeed * dt;
        if (currentJumpVelocity > 0) {
            scale = scale < maxScale ? scale + scalingFactor * dt : maxScale;
            return;
        }
        scale = scale > minScale ? scale - scalingFactor * dt : minScale;
        if (height < targetY) targetY = height;
    }
};

}  // namespace Tovani::Game::Eliminate::JH
