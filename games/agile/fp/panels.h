#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Agile::FP {

struct C_Canvas_TopScore {
    static void Show_Form(Shell& shell);
};

struct C_Canvas_Options {
    static void Show_Form(Shell& shell);
};

void applyMusic();  ///< as the player has saved it

}  // namespace Tovani::Game::Agile::FP
