#pragma once
#include "games/brain/otd/drag_draw.h"
#include "games/brain/otd/tip_controller.h"

namespace Tovani::Game::Brain::OTD {

/// The play scene: one figure against the clock, its hint, and what follows when it is drawn.
class MainScript : public GameScene {
public:
    void startRun() override { initData(); }
    void onPause(bool) override { board->letGo(); }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void start() override;
    void update() override { refreshView(); }

private:
    void initData();
    void refreshView();
    void OnRetryClick();
    void gameWin();
    void OnNext();

    void showTipPanel();
    void yesHandler();
    void noHandler() { closeTip(); }
    void closeTip();
    void showTip();

    DragDraw* board = nullptr;
    TipController* tipController = nullptr;
    look::Button* btnTip = nullptr;
    look::Button* btnRetry = nullptr;
    engine::Ref<look::Panel> tipPanel;
    int timeCount = 90;
};

}  // namespace Tovani::Game::Brain::OTD
