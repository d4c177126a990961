#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani {

/// Starts a game as a fruit of the tree: as the current one, its result can open the next.
void launchFruit(const Game::GameSpec& game);

}  // namespace Tovani
