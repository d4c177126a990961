#include "games/brain/sm/camera_manager.h"

#include "engine/scene/stage.h"
#include "platform/look/hud.h"

namespace Tovani::Game::Brain::SM {

using namespace engine;

void CameraManager::update() {
    constexpr float changeSeconds = 0.6f, middle = (LevelGen::width - 1) / 2.0f, cellsFollowed = 8.2f;
    away = clamp01(away + (showsOverview() ? 1 : -1) * Time::delta / changeSeconds);
    followed = follow(followed, game.player.position, 0.3f, Time::delta);

    // Each view is a place, and how many cells the screen is high there. The overview keeps clear of the HUD.
    const Vec2 screen = stage().screen();
    const int height = game.levelGenerator.height;
    const float tall = screen.y / screen.x, room = 1 - 2 * (look::Hud::below() + 20) / screen.y;
    const Vec3 overviewCam(middle, height / 2, -8 - height);
    const Vec3 followCam(mix(middle, followed.x, 0.45f), std::max(followed.y + 2, 4.6f), -12);
    const Vec3 eye = mix(overviewCam, followCam, nearness());
    const float cells = mix(std::max(11.4f * tall, (height + 1) / room), cellsFollowed * tall, nearness());
    camera.object().at(eye);
    camera.fovDegrees = 2 * toDegrees(std::atan(cells / 2 / (-eye.z - 0.5f)));
    camera.nearPlane = -eye.z / 4;
}

std::pair<float, float> CameraManager::heightsSeen() const {
    return {camera.toWorldAtZ({0, 0}, 1.5f).y, camera.toWorldAtZ({0, stage().screen().y}, 1.5f).y};
}

}  // namespace Tovani::Game::Brain::SM
