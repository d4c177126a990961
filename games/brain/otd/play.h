#pragma once
#include "games/brain/otd/free_hint.h"
#include "games/brain/otd/stroke.h"

namespace Tovani::Game::Brain::OTD {

/// The play scene: one figure against the clock, its hint, and what follows when it is drawn.
class Play : public engine::Behaviour {
public:
    explicit Play(Shell& shell) : shell(shell) {}
    void awake() override;
    void start() override;

private:
    void startLevel();
    void refreshView();
    void gameWin();
    void next();

    void askForTip();
    void closeTip();
    void showTip();

    Shell& shell;
    Stroke* board = nullptr;
    FreeHint* freeHint = nullptr;
    look::Button* btnTip = nullptr;
    look::Button* btnRetry = nullptr;
    engine::Ref<look::Panel> tipPanel;
    int timeCount = 90;
};

}  // namespace Tovani::Game::Brain::OTD
