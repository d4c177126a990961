#pragma once
#include "games/brain/cf/link_dot.h"
#include "games/brain/cf/peacock.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::CF {

class CombinedScreen;

/// The play scene: one level, its hints, and what follows when it is won.
class MainScript : public GameScene {
public:
    void startRun() override;
    void onPause(bool) override { board->letGo(); }
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void clear();  ///< the board shrinks away

    void awake() override;
    void update() override;

private:
    void OnRetryClick();
    void OnHints();
    void useHint();
    void refreshView();
    void gameWin();
    bool isLast() const;
    void OnNext();
    void OnMenu();

    LinkDot* board = nullptr;
    Peacock* peacock = nullptr;
    look::Button* btnTip = nullptr;
    CombinedScreen* combined = nullptr;
    float linkedShare = 0;
    int timeCount = levelSeconds;
};

}  // namespace Tovani::Game::Brain::CF
