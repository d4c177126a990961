#pragma once
#include "games/brain/ls/loop_board.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::LS {

/// The play scene: one level, its hints, and what follows when it is won.
class Play : public GameScene {
public:
    void startRun() override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;

private:
    void addHand();
    void ShowHintPoupup();
    void UseHint();
    void ShowWinPopup();

    LoopBoard* board = nullptr;
    look::Friend* snake = nullptr;
    look::Button* hints = nullptr;
};

}  // namespace Tovani::Game::Brain::LS
