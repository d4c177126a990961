#pragma once
#include "engine/scene/follow.h"
#include "engine/scene/tween.h"
#include "games/racing/skate/mountain.h"
#include "games/racing/skate/skater.h"

namespace Tovani::Game::Racing::SS {

/// Keeps its distance behind the skater, and stays near the middle of the slope.
struct CameraController {
    static constexpr float smoothTime = 0.15f, shakeDuration = 0.5f, shakeAmount = 0.3f, limit = 12;
    Vec2 position;  ///< the place on the slope that it is set on
    engine::Follow<Vec2> velocity;

    void follow(Vec2 skater, float seconds) {
        position = velocity(position, {std::clamp(skater.x, -limit, limit), skater.y}, smoothTime, seconds);
    }
};

/// Shows a run down the slope, and keeps its coins.
class Play : public GameScene {
public:
    Play();
    GameController run{engine::Random(engine::dice().next())};

    void awake() override;
    void fillStart(look::Panel& panel) override;
    void startRun() override;
    void onResult() override;
    void onRunLeft(Leaving) override { shell.save(); }  // its coins
    std::vector<look::Panel::Choice> ways() override;
    look::Readings readings() const override;
    void update() override;
    void lateUpdate() override;
    void drawMeshes(engine::Renderer& renderer) override;

private:
    void show(const GameController::Events& events);
    void GameOver();
    void revive();
    bool waitsForTouch() const;
    void setOff();
    look::Panel::Choice charactersWay();
    void drawOver(engine::Painter& p);

    engine::Camera& camera;
    CameraController follower;
    RoundWorld world;
    Mountain mountain{world};
    Skater skater;
    look::Stamp began, fell, edged;
    bool touched = false;
    int coins = 0;  // of this run
};

}  // namespace Tovani::Game::Racing::SS
