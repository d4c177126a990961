#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Brain::CF {

/// One of the five difficulties on the home screen, with how far the player has come in it.
class DifficultyRow : public engine::Button, public engine::ShowsText {
public:
    DifficultyRow(Shell& shell, int difficulty) : shell(shell), difficulty(difficulty) {}

    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override { return object().rect(); }

private:
    Shell& shell;
    int difficulty;
};

}  // namespace Tovani::Game::Brain::CF
