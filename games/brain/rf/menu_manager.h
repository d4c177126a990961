#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::RF {

/// The menu that slides up from the lower edge: the game's own sound, a hint, and the levels to play in place.
class MenuManager : public engine::Behaviour {
public:
    enum class PanelMenu : uint8_t { Hided, ShowButtons, ShowLevels };
    explicit MenuManager(Shell& shell) : shell(shell) {}
    std::function<void(int index)> LoadLevel;
    std::function<void()> BtnRewardedAd;

    bool IsMenuShown() const { return menuStatus != PanelMenu::Hided; }
    void MenuShow() { slide(PanelMenu::ShowButtons); }
    void MenuHide() { slide(PanelMenu::Hided); }

    void awake() override;
    void update() override;

private:
    void BtnLevels();
    void BtnSound();
    void CtrlLevelNumbers();
    void slide(PanelMenu to);

    Shell& shell;
    PanelMenu menuStatus = PanelMenu::Hided;
    look::IconButton* imgSound = nullptr;
    engine::Ref<engine::Object> list;
};

}  // namespace Tovani::Game::Brain::RF
