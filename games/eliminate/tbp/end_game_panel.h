#pragma once

#include "games/eliminate/tbp/rules.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Eliminate::TBP {

/// What the result says of a run that has ended, and the ways on from it.
class EndGamePanel {
public:
    EndGamePanel(Shell& shell, MainManager& manager, std::function<void()> onContinued)
        : shell(shell), manager(manager), onContinued(std::move(onContinued)) {}
    void updateInfo();

private:
    void showClassic();
    void showCompleted(int level);
    void showFailed();
    void offerContinue(look::Panel& result);
    std::vector<look::Panel::Fact> factsOfLevel() const;

    Shell& shell;
    MainManager& manager;
    std::function<void()> onContinued;
};

}  // namespace Tovani::Game::Eliminate::TBP
