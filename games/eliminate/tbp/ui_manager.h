#pragma once

#include "games/eliminate/tbp/board_view.h"
#include "games/eliminate/tbp/end_game_panel.h"
#include "platform/look/stamp.h"

namespace Tovani::Game::Eliminate::TBP {

/// The board's scene: puts a run into the player's hands and shows what happens in it.
class UIManager : public GameScene {
public:
    void startRun() override;
    void onPause(bool paused) override { paused ? manager->onPauseClick() : manager->onResumeClick(); }
    look::Readings readings() const override;
    std::string homeScene() const override;
    void update() override;
    const std::optional<MainManager>& current() const { return manager; }

private:
    void buildBoard();
    void buildSide(engine::Object& yard);
    void buildButtons();
    void show(const Event& event);
    void showCleared(const Event& event);
    void keepRecord();
    void onShowGameover();
    void teach();

    std::optional<MainManager> manager;
    std::optional<EndGamePanel> endGamePanel;
    look::Stamp reminded;
    int blockSize = 1;  // cells of the level's block at its start
    int lesson = 0;     // gestures that a new player has made: move, turn, drop
    BoardView* board = nullptr;
    look::Bursts* bursts = nullptr;
    look::Friend* dinosaur = nullptr;
};

}  // namespace Tovani::Game::Eliminate::TBP
