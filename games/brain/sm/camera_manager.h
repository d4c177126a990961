#pragma once
#include "engine/scene/camera.h"
#include "engine/scene/follow.h"
#include "engine/scene/tween.h"
#include "games/brain/sm/rules.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Brain::SM {

/// Glides between the view of the whole wall and the one that follows the figure.
class CameraManager : public engine::Behaviour {
public:
    explicit CameraManager(const GameManager& game, engine::Camera& camera) : game(game), camera(camera) {}

    void showOverview() { overview.mark(); }
    void gameOverView() { ended = true; }
    bool showsOverview() const { return ended || overview.since() < 3; }
    float nearness() const { return 1 - engine::ease::inOutCubic(away); }  ///< 0 in the overview, 1 at the figure
    std::pair<float, float> heightsSeen() const;                           ///< the lowest and the highest

    void awake() override { update(); }
    void update() override;

private:
    const GameManager& game;
    engine::Camera& camera;
    look::Stamp overview = look::Stamp::now();
    bool ended = false;
    float away = 1;
    engine::Vec2 followed = game.player.position;
    engine::Follow<engine::Vec2> follow;
    Index judged;     // the last cell whose dead ends were looked for
    int deadEnd = 0;  // the highest row of all that the figure has come by
    float cell = 0;   // its size on the screen, near the figure
    engine::Follow<float> zoom;
};

}  // namespace Tovani::Game::Brain::SM
