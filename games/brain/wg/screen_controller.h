#pragma once
#include <map>

#include "games/brain/wg/game_manager.h"
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::WG {

class UIScreenController;

/// One of the screens that slide in and out sideways.
class UIScreen : public engine::Behaviour {
public:
    UIScreen(Shell& shell, GameManager& manager, UIScreenController& screens)
        : shell(shell), manager(manager), screens(screens) {}

    virtual void OnShowing(std::string_view /*data*/) {}
    /// None: the screen has a header of its own in place of the HUD.
    virtual std::optional<look::Readings> readings() const { return {}; }

protected:
    /// Goes to the board that `start` has chosen.
    void play(const std::function<bool()>& start);

    Shell& shell;
    GameManager& manager;
    UIScreenController& screens;
};

class UIScreenController {
public:
    static constexpr float animationSpeed = 350;  ///< milliseconds
    struct Slide {
        bool fromLeft = false, animate = true, overlay = false;
        std::string data = {};
        std::function<void()> onTweenFinished = {};
    };

    std::map<Name, UIScreen*> uiScreens;
    UIScreen *currentUIScreen = nullptr, *overlay = nullptr;
    bool isAnimating = false;

    void Show(Name id, Slide slide);  ///< ignored while one slides
    void HideOverlay();
    bool busy() const { return isAnimating || overlay; }

private:
    engine::Tween TransitionUIScreen(UIScreen& screen, float from, float to, engine::Ease style);
};

}  // namespace Tovani::Game::Brain::WG
