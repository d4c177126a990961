#pragma once
#include "games/brain/cf/link_dot.h"
#include "games/brain/cf/peacock.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::CF {

/// The play scene: one level, its hints, and what follows when it is won.
class Play : public engine::Behaviour {
public:
    explicit Play(Shell& shell) : shell(shell) {}
    void awake() override;

private:
    void startLevel();
    void useHint();
    void refreshView();
    void gameWin();
    bool isLast() const;
    void next();

    Shell& shell;
    LinkDot* board = nullptr;
    Peacock* peacock = nullptr;
    look::Button* btnTip = nullptr;
};

}  // namespace Tovani::Game::Brain::CF
