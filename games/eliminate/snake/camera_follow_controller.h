#pragma once
#include "engine/scene/follow.h"
#include "engine/scene/tween.h"

namespace Tovani::Game::Eliminate::SS {

/// The height of the picture's middle, which follows the head from some way above.
struct CameraFollowController {
    static constexpr float smoothTime = 0.5f;
    static constexpr float offset = 6.2f;  ///< 3.7 once it lags behind

    float height = 0;
    engine::Follow<float> spring;

    void follow(float head, float seconds) { height = spring(height - offset, head, smoothTime, seconds) + offset; }
    float currentVelocity() const { return spring.velocity; }
};

}  // namespace Tovani::Game::Eliminate::SS
