#pragma once
#include "engine/scene/follow.h"
#include "engine/scene/tween.h"
#include "games/eliminate/jh/player_controller.h"

namespace Tovani::Game::Eliminate::JH {

/// The camera's height: it follows the living ball down, and never goes up.
struct CameraController {
    static constexpr float smoothTime = 0.2f;

    float height = 0;
    float originalDistance = 0;  ///< over what it follows
    engine::Follow<float> spring = {};

    void follow(const PlayerController& player, float seconds) {
        const float wanted = player.targetY + originalDistance;
        if (player.isLiving() && height > wanted) height = spring(height, wanted, smoothTime, seconds);
    }
};

}  // namespace Tovani::Game::Eliminate::JH
