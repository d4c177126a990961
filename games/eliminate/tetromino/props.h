#pragma once
#include "games/eliminate/tetromino/field.h"

namespace Tovani::Game::Eliminate::TT {

/// Helpers bought with lucky gems, one use at a time, and the revive on the game-over panel.
class TetrominoProps : public engine::Behaviour {
public:
    TetrominoProps(Shell& shell, Field& field) : shell(shell), field(field) {}
    void startRun();
    look::Panel::Choice revive();  ///< at the end of a run; a revived one has all props again
    void awake() override;

private:
    struct Prop;
    static const Prop props[3];

    Shell& shell;
    Field& field;
    std::array<int, 3> used{};
    int revived = 0;  // 1 in a run that was taken up again
    engine::Ref<look::Panel> panel;
    std::array<engine::Ref<look::IconButton>, 3> buttons;

    void bindData(size_t index);
    void use(size_t index);
    void close();
    void displayPrompt();
};

}  // namespace Tovani::Game::Eliminate::TT
