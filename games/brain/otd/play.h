#pragma once
#include "games/brain/otd/free_hint.h"
#include "games/brain/otd/stroke.h"

namespace Tovani::Game::Brain::OTD {

/// The play scene: one figure against the clock, its hint, and what follows when it is drawn.
class Play : public GameScene {
public:
    void startRun() override;
    void onPause(bool) override { board->letGo(); }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void start() override;

private:
    void refreshView();
    void gameWin();
    void next();

    void askForTip();
    void closeTip();
    void showTip();

    Stroke* board = nullptr;
    FreeHint* freeHint = nullptr;
    look::Button* btnTip = nullptr;
    look::Button* btnRetry = nullptr;
    engine::Ref<look::Panel> tipPanel;
    int timeCount = 90;
};

}  // namespace Tovani::Game::Brain::OTD
