#pragma once
#include "platform/gameframework/shell.h"

namespace Tovani::Game::Agile::JP {

/// The game's own switch, which silences everything. Another game keeps a number under the same key.
bool musicIsOn();
/// That switch, and the ways to the social networks.
void openMore(Shell& shell);

}  // namespace Tovani::Game::Agile::JP
