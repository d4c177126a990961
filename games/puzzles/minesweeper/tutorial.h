#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::MineSweeper {

/// How to read the numbers; it opens with the menu until the player has asked it not to.
void TutorialShow(Shell& shell);

}  // namespace Tovani::Game::MineSweeper
