#pragma once
#include "engine/scene/camera.h"
#include "engine/scene/follow.h"
#include "engine/scene/tween.h"
#include "games/racing/zedezadureve/rules.h"
#include "platform/kit/round_world.h"

namespace Tovani::Game::ZedezaDureve {

/// Follows the player's car, and after a crash zooms in and keeps the wreck in the picture.
class CameraController {
public:
    static constexpr engine::Vec3 originalDistance{0, 11.5f, -20};
    static constexpr float defaultPitch = 17;

    CameraController(engine::Camera& camera, RoundWorld& world);
    engine::Camera& mainCam;
    const float defaultFOV;

    void follow(engine::Vec3 car, const Drive& drive, float dt);
    void Shake() { mainCam.shake(2 * shakeAmount, shakeDuration / decreaseFactor); }

private:
    static constexpr float smoothTime = 0.1f, shakeDuration = 0.1f, shakeAmount = 0.2f, decreaseFactor = 0.3f;
    static constexpr float zoomInFov = 40;
    void ZoomIn(engine::Vec3 car, float frames);
    float heightInView(engine::Vec3 car) const;

    RoundWorld& world;
    engine::Vec3 position;  // of the car that it is set on
    engine::Follow<engine::Vec3> velocity;
    float pitch = defaultPitch, defaultPlayerInViewport = 0;
};

}  // namespace Tovani::Game::ZedezaDureve
