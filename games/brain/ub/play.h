#pragma once
#include "games/brain/ub/yard.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::UB {

/// The play scene: one level, its buttons, and what follows when the cart is out.
class MainManager : public GameScene {
public:
    void awake() override;
    void update() override;
    void startRun() override;
    void onPause(bool) override;
    look::Readings readings() const override;
    std::vector<look::Panel::Choice> ways() override;

private:
    void ShowEndLevel();
    void OnNext();

    engine::Ref<Yard> yard;
    look::Button* undoButton = nullptr;
    int world = 1, level = 1, stars = 0;
};

}  // namespace Tovani::Game::Brain::UB
