#pragma once
#include "games/brain/cf/main_script.h"

namespace Tovani::Game::Brain::CF {

/// The whole game in the play scene: main menu, level menu and board lie side by side and slide into view.
class CombinedScreen : public engine::Behaviour {
public:
    enum Place : uint8_t { all_mainMenu, all_level, all_game };
    static inline Place currentScene = all_mainMenu;  ///< outlasts the reload that brings the next level

    explicit CombinedScreen(MainScript& main) : main(main), shell(main.shell) {}
    void loadLevelScene();  ///< back from the board
    void awake() override;
    bool onBack() override { return isLock->activeSelf(); }

private:
    void addMainMenu();
    void openCoinPanel();
    void refreshView();
    void chooseDiff();
    void slideTo(Place place, float delay = 0);
    void arrive();
    float offsetOf(int place) const { return engine::stage().screen().x * static_cast<float>(place - currentScene); }

    MainScript& main;
    Shell& shell;
    std::array<engine::Ref<engine::Object>, 3> panels;
    engine::Ref<engine::Object> levels, isLock;  // the latter takes all touches during a slide
};

}  // namespace Tovani::Game::Brain::CF
