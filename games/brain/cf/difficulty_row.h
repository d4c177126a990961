#pragma once
#include "platform/look/pieces.h"

namespace Tovani::Game::Brain::CF {

/// One of the five difficulties on the home screen, with how far the player has come in it.
class DifficultyRow : public engine::Button, public engine::ShowsText {
public:
    DifficultyRow(int difficulty, int passed) : difficulty(difficulty), passed(passed) {}

    void draw(engine::Painter& p) override;
    void onPress(const engine::Touch& touch) override;
    std::string shownText() const override;
    engine::Rect shownBox() const override { return object().rect(); }

private:
    int difficulty, passed;
};

}  // namespace Tovani::Game::Brain::CF
