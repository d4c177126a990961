#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Agile::FP {

void showTopScores(Shell& shell);
void showOptions(Shell& shell);
void applyVolume();

}  // namespace Tovani::Game::Agile::FP
