#pragma once
#include "games/brain/urb/gutters.h"
#include "games/brain/urb/scene.h"
#include "platform/kit/dialogs.h"

namespace Tovani::Game::Brain::URB {

/// The play scene: one level, its buttons and dialogs, and what follows when it is solved or skipped.
class ZorezaZodiMainController : public FarmScene {
public:
    void awake() override;
    void update() override;
    void startRun() override;
    void onPause(bool) override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

private:
    look::IconButton* addButton(int place, const char* icon, const char* caption, std::function<void()> tapped);
    void ShowHint();
    void askToReplay();
    void SkipLevel();
    void fillSkipDialog(look::Panel& panel);
    void onSolved(float rollSeconds);
    void OnComplete(float rollSeconds);
    void OnNext();

    Selection at;
    int bestMove = -1;
    engine::Ref<Gutters> gutters;
    engine::Ref<DialogController> dialogs;
    look::IconButton *undoButton = nullptr, *redoButton = nullptr, *hintButton = nullptr;
};

}  // namespace Tovani::Game::Brain::URB
