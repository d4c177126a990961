#pragma once
#include "games/brain/otd/drag_draw.h"
#include "games/brain/otd/tip_controller.h"

namespace Tovani::Game::Brain::OTD {

/// The play scene: one figure against the clock, its hint, and what follows when it is drawn.
class MainScript : public GameScene {
public:
    void startRun() override;
    void onPause(bool) override { board->letGo(); }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void start() override;

private:
    void refreshView();
    void onRetryClick();
    void gameWin();
    void next();

    void showTipPanel();
    void yesHandler();
    void closeTip();
    void showTip();
    void followTip();

    DragDraw* board = nullptr;
    TipController* tipController = nullptr;
    look::Button* btnTip = nullptr;
    look::Button* btnRetry = nullptr;
    engine::Ref<look::Panel> tipPanel;
    int timeCount = 90;
};

}  // namespace Tovani::Game::Brain::OTD
