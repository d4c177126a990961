/*
 * Declares the scene that owns a drive together with all that shows it. The drive keeps the rules
 * and the state, while camera, city and cars turn it into a picture in the shared round world.
 * Members are built in the order of their declaration, so drive and world must stay above those
 * that are given them.
 */
#pragma once
#include "engine/input/input.h"
#include "games/racing/zedezadureve/camera_controller.h"
#include "games/racing/zedezadureve/cars.h"
#include "games/racing/zedezadureve/city.h"
#include "games/racing/zedezadureve/coin_manager.h"
#include "platform/kit/first_touch.h"

namespace Tovani::Game::ZedezaDureve {

/// Shows a drive through the city, reads the swipes and keeps the gold.
class GameManager : public GameScene {
public:
    // Anything but none means that a lesson is on and the drive has not started yet.
    enum class Tutorial { none, leftRight, swipeUp } tutorial = Tutorial::none;
    Drive drive{engine::Random(engine::dice().next())};

    void awake() override;
    void fillStart(look::Panel& panel) override;
    void startRun() override;
    void onResult() override { showCar(); }
    void onRunLeft(Leaving why) override;
    void giveUp(Leaving) override { EndGame(); }
    std::vector<look::Panel::Choice> ways() override;
    look::Readings readings() const override;
    void update() override;
    void lateUpdate() override;
    void drawMeshes(engine::Renderer& renderer) override;

private:
    void showCar();
    void readSwipe(int finger);
    void teach(PlayerController::Swiped swiped);
    void show(const Drive::Events& events, Cars::Noticed noticed);
    void GameOver(std::string reason, std::optional<float> delay = {});
    void EndGame();
    void drawSpeed(engine::Painter& p);

    // Set when a run is left for a replay and used up by the next startRun.
    static inline bool isRestart = false;  // outlives the scene
    RoundWorld world{1100, engine::rgb(0x24285A, 0.55f)};
    CameraController camera{shell.deepWorld(CameraController::originalDistance, CameraController::defaultPitch), world};
    City city{world};
    Cars cars{world, drive};
    // Where each finger went down; empty if it has no swipe under way.
    std::array<std::optional<Vec2>, engine::Input::maxFingers> mouseDownPosition;
    engine::Ref<FirstTouch> first;
    // Stays null outside debug mode, so test it before use.
    engine::Ref<CoinManager> purse;  // for developers
    look::Stamp began, taught, speedRead;
    int shownSpeed = 0, maxSpeed = 0, gold = 0;
};

}  // namespace Tovani::Game::ZedezaDureve
