#pragma once
#include "games/brain/cp/tiles.h"
#include "platform/gameframework/shell.h"
#include "platform/look/hand.h"

namespace Tovani::Game::Brain::CP {

/// The play scene: one board on the wall, and the whale in the harbour below it.
class Play : public GameScene {
public:
    void startRun() override;
    void onPause(bool) override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

    void awake() override;
    void update() override;

private:
    look::Gesture lesson() const;
    void ShowLevelCompletedDialog();
    void PlayNextLevel(int passed);

    Tiles* tiles = nullptr;
    look::Friend* whale = nullptr;
    look::Stamp spouting;
};

}  // namespace Tovani::Game::Brain::CP
