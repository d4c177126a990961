#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Eliminate::MG {

/// The start panel, with the ways to the pages and to the table.
class MainMenu : public GameScene {
public:
    void awake() override;
    void fillStart(look::Panel& panel) override;
    void update() override;
};

/// Pages of a picture and two lines, which go round.
class HowToPlayMenu : public engine::Behaviour {
public:
    static void open(Shell& shell);
    void draw(engine::Painter& p) override;

private:
    void turn(int pages);
    int index = 0;
    engine::Ref<engine::Label> howToPlayTextLine1, howToPlayTextLine2;
};

namespace HighScoreMenu {
void open(Shell& shell);
}

/// The end of a run and the table. A score is entered at once, so that no way out loses it; the initials are asked
/// for when the player goes on, to another run or to the menu.
namespace GameOver {
void GameIsOver(Shell& shell, Ending& ending);
/// Asks for the initials that are still owed, if any; then goes on.
void ShowKeyBoard(Shell& shell, std::function<void()> then);
}  // namespace GameOver

}  // namespace Tovani::Game::Eliminate::MG
