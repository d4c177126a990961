#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Agile::FP {

void showTopScores(Shell& shell);
void showOptions(Shell& shell);
void applyMusic();  ///< as the player has saved it

}  // namespace Tovani::Game::Agile::FP
