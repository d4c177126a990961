/*
 * Binds a Court to the shell: each frame the finger may throw, the court moves on and its events
 * are shown. startRun replaces the court, while Mode and the picture carry over.
 */
#pragma once
#include "games/boring/bb/yard.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Boring::BB {

/// The finger, the picture and the menus round a `Court`.
class GameManager : public GameScene {
public:
    Court court{engine::dice()};

    void startRun() override;
    // Otherwise a drag begun before the pause could go on after it.
    void onPause(bool) override { isDragging = false; }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;
    void draw(engine::Painter& p) override;

private:
    // What the next run will use; court.Mode belongs to the current one.
    PlayMode Mode = PlayMode::Endless;
    Hoop hoop;
    engine::Picture BallSprite;
    bool isDragging = false;
    Vec2 pos2;  // the finger

    void setMode(PlayMode mode);
    void OpenShop();
    void OpenPlayMode();
    void drag();
    void show(const Event& event);
    void GameOver(std::string reason);
    void drawBall(engine::Painter& p, const Ball& ball) const;
    void drawWaiting(engine::Painter& p, Ball ball) const;
};

}  // namespace Tovani::Game::Boring::BB
