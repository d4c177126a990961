#include "games/brain/sm/camera_manager.h"

#include "engine/scene/stage.h"
#include "platform/look/hud.h"

namespace Tovani::Game::Brain::SM {

using namespace engine;

// Near the figure, the whole width shows and as much of the way up as it takes to tell a dead end from the way out.
void CameraManager::update() {
    constexpr float changeSeconds = 0.6f, middle = (LevelGen::width - 1) / 2.0f, widest = LevelGen::width + 0.4f;
    constexpr float arrows = 372, mostRows = 24;
    away = clamp01(away + (showsOverview() ? 1 : -1) * Time::delta / changeSeconds);
    followed = follow(followed, game.player.position, 0.3f, Time::delta);

    // Each view is a place, and how many cells the screen is high there. Both keep clear of the HUD.
    const LevelGen& maze = game.levelGenerator;
    const Vec2 screen = stage().screen();
    const float half = screen.y / 2, hud = look::Hud::below() + 20, feet = arrows + stage().bottomInset;
    if (std::exchange(judged, game.player.pos) != game.player.pos)
        deadEnd = std::max(deadEnd, maze.highestDeadEnd(game.player.pos));
    const float rows = std::clamp(static_cast<float>(deadEnd) + 2 - followed.y, 1.0f, mostRows);
    const float fitting = std::min(screen.x / widest, (screen.y - hud - feet) / rows);
    cell = cell > 0 ? zoom(cell, fitting, 0.5f, Time::delta) : fitting;
    const float height = maze.height, top = std::max(height / 2, height - 0.5f - (half - hud) / cell);
    const Vec3 overviewCam(middle, height / 2, -8 - height);
    const Vec3 followCam(middle, std::min(followed.y + (half - feet) / cell - 0.5f, top), -22);
    const Vec3 eye = mix(overviewCam, followCam, nearness());
    const float overviewCells = std::max(11.4f * screen.y / screen.x, (height + 1) / (1 - hud / half));
    const float cells = mix(overviewCells, screen.y / cell, nearness());
    camera.object().at(eye);
    camera.fovDegrees = 2 * toDegrees(std::atan(cells / 2 / (-eye.z - 0.5f)));
    camera.nearPlane = -eye.z / 4;
}

std::pair<float, float> CameraManager::heightsSeen() const {
    return {camera.toWorldAtZ({0, 0}, 1.5f).y, camera.toWorldAtZ({0, stage().screen().y}, 1.5f).y};
}

}  // namespace Tovani::Game::Brain::SM
