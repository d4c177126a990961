#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Agile::FN {

/// The row of ninjas. None is for sale, and every run is the first one's.
void selectCharacter(Shell& shell);

}  // namespace Tovani::Game::Agile::FN
