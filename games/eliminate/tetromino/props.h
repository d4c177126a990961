#pragma once
#include "games/eliminate/tetromino/props_button.h"
#include "games/eliminate/tetromino/tetromino_manager.h"

namespace Tovani::Game::Eliminate::TT {

/// The props, in the order of their buttons.
enum TetrominoPropsType : size_t { getBack, buyChange, buyWaterPipe };

/// Helpers bought with lucky gems, one use at a time, and the revive on the game-over panel.
class TetrominoProps : public engine::Behaviour {
public:
    TetrominoProps(Shell& shell, TetrominoManager& field) : shell(shell), field(field) {}
    void resetProps();
    look::Panel::Choice revive();  ///< at the end of a run; a revived one has all props again
    void awake() override;

private:
    struct Prop;
    static const Prop props[3];

    Shell& shell;
    TetrominoManager& field;
    engine::Ref<look::Panel> panel;
    std::array<engine::Ref<TetrominoPropsButton>, 3> buttons;

    void bindData(TetrominoPropsType propsType);
    void onClickUse(TetrominoPropsType propsType);
    void onPropsUse(TetrominoPropsType propsType);
    void onClickClose();
    void displayPrompt();
};

}  // namespace Tovani::Game::Eliminate::TT
