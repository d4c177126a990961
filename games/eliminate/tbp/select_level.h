#pragma once

#include "platform/gameframework/shell.h"

/// The scenes where a challenge level is chosen.
namespace Tovani::Game::Eliminate::TBP {

void buildLevelHome(Shell& shell);

/// All sixty levels, each opened by the one before.
void fillGrid(Shell& shell);

/// The same levels as four worlds, opened by the stars collected so far.
void buildWorlds(Shell& shell);

}  // namespace Tovani::Game::Eliminate::TBP
