#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Agile::FP {

struct C_Canvas_TopScore {
    static void Show_Form(Shell& shell);
};

struct C_Canvas_Options {
    static void Show_Form(Shell& shell);
};

/// The options' music switch is the shell's. Under the game's own key it is found again.
void loadMusicSwitch(Shell& shell);
void keepMusicSwitch(Shell& shell);
void applyMusic(Shell& shell);  ///< as the player has saved it

}  // namespace Tovani::Game::Agile::FP
