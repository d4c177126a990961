#pragma once

#include "games/eliminate/tbp/board_view.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Eliminate::TBP {

/// The board's scene: puts a round into the player's hands and shows what happens in it.
class MainManager : public GameScene {
public:
    void startRun() override;
    void onPause(bool paused) override { paused ? round->onPauseClick() : round->onResumeClick(); }
    look::Readings readings() const override;
    std::string homeScene() const override;
    void update() override;
    const std::optional<Round>& current() const { return round; }

private:
    void buildBoard();
    void buildSide(float top);
    void buildButtons();
    void show(const Event& event);
    void showCleared(const Event& event);
    void keepRecord();
    void showEndGame();
    void complete(int level);
    void offerContinue(look::Panel& result);
    void teach();

    std::optional<Round> round;
    int lesson = 0;  // gestures that a new player has made: move, turn, drop
    BoardView* board = nullptr;
    look::Bursts* bursts = nullptr;
    look::Friend* dinosaur = nullptr;
};

}  // namespace Tovani::Game::Eliminate::TBP
