/*
 * Joins the shell to the LC rules: Play owns one GameController, hands it the finger's pull and
 * the time of each frame, and shows what comes back.
 */
#pragma once
#include "games/agile/lc/rules.h"
#include "platform/gameframework/shell.h"
#include "platform/look/stamp.h"
#include "platform/look/trail.h"

namespace Tovani::Game::Agile::LC {

class Play : public GameScene {
public:
    const GameController& climb() const { return game; }

    void awake() override;
    void startRun() override;
    // A pull doesn't outlive a pause, during which the finger may have left.
    void onPause(bool) override { startLaunch = false; }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    GameController game;
    engine::Ref<engine::Camera> camera;
    engine::Picture skin{"dodo"};
    look::Trail trail{0.3f};
    look::Stamp landed, revealed, ended, coined;
    // True from the grab of the ball until the finger lifts, not during the flight.
    bool startLaunch = false;
    Vec2 grabbedAt;  // on the screen
    float facing = 1;

    Vec2 pointer() const;
    void aim();
    void show(GameController::Events events);
    void AddCoin();
    void OnShowGameover();
    void drawArrow(engine::Painter& p) const;
    void drawBall(engine::Painter& p) const;
};

}  // namespace Tovani::Game::Agile::LC
