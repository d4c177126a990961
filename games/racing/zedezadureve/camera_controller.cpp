/*
 * Sets up the camera's lens, sky and fog, then keeps it on the player's car frame by frame. Until
 * the crash follow notes how high the car stands in the picture; afterwards ZoomIn narrows the
 * view and tilts the camera to bring the wreck back to that height.
 */
#include "games/racing/zedezadureve/camera_controller.h"

#include "engine/scene/object.h"

namespace Tovani::Game::ZedezaDureve {

using namespace engine;

CameraController::CameraController(Camera& camera, RoundWorld& world)
    : mainCam(camera), defaultFOV(camera.fovDegrees + 12), world(world) {
    // defaultFOV was taken from the camera's own angle plus 12 before this line overwrites it.
    camera.fovDegrees = defaultFOV;
    camera.nearPlane = 3;
    camera.top = rgb(0xF9CF9E), camera.middle = camera.bottom = rgb(0xFDF0DA), camera.middleAt = 0.7f;
    camera.fogStart = 45, camera.fogEnd = 270, camera.fogMost = 1;
}

float CameraController::heightInView(Vec3 car) const {
    return mainCam.toScreen(world.at(car).origin).y / mainCam.view().screen.y;
}

void CameraController::ZoomIn(Vec3 car, float frames) {
    // With a default of 72 degrees the limit is 48, reached after 12 frames at 2 degrees each.
    // Only then does the tilt begin.
    const float narrowest = zoomInFov * defaultFOV / 60;  // a tall screen begins wider
    if (mainCam.fovDegrees > narrowest) mainCam.fovDegrees -= 2 * frames;
    else pitch += (defaultPlayerInViewport - heightInView(car)) * 0.8f * frames;
}

void CameraController::follow(Vec3 car, const Drive& drive, float dt) {
    const bool over = drive.state == GameState::GameOver;
    if (!over && !drive.player.finishTurn()) position.x = mix(position.x, car.x, clamp01(20 * dt));
    // It aims ahead by what it lags, so that the car is as large at speed as at rest.
    const float lead = drive.state == GameState::Playing ? playerSpeed * smoothTime : over ? 4 : 0;
    position = velocity(position, car + Vec3{0, 0, lead}, over ? 0.5f : smoothTime, dt);
    world.crest = position.z;
    if (over) ZoomIn(car, dt / PlayerController::frameTime);
    else mainCam.fovDegrees = mix(mainCam.fovDegrees, defaultFOV + (drive.player.particle ? 5 : 0), clamp01(5 * dt));
    mainCam.object().at(originalDistance + Vec3{position.x, position.y, 0}).setRotation(Quat::euler({pitch, 0, 0}));
    // Measured after the camera has been placed, and no longer once the game is over, so that
    // ZoomIn keeps a fixed target.
    if (!over) defaultPlayerInViewport = heightInView(car);
}

}  // namespace Tovani::Game::ZedezaDureve
