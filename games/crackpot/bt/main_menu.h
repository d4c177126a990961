#pragma once
#include "platform/gameframework/shell.h"
#include "platform/kit/lead_in.h"

namespace Tovani::Game::Crackpot::BT {

/// The start panel with the chosen boss on it, over the yard.
class MainMenu : public GameScene {
public:
    void awake() override;
    void fillStart(look::Panel& panel) override;
    std::vector<look::Panel::Choice> ways() override;
    bool mayStart() override;

private:
    engine::Ref<look::Friend> boss_preview;
    LeadIn leadIn;

    void OnBoss();
    void InitBoss();
};

/// Lets the yellow buttons on the screen beat.
void pulseGoButtons(Shell& shell);
/// A line with the distance under the setting "BestScore", where there is one.
void addStoredBest(look::Panel& panel, const char* caption);

}  // namespace Tovani::Game::Crackpot::BT
