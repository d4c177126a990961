#pragma once

#include "platform/catalogue/game_spec.h"

namespace Tovani {

/// Whether this version of the app has the game.
bool isBuilt(const Game::GameSpec& game);

/// Starts a game as a fruit of the tree: as the current one, its result can open the next.
void launchFruit(const Game::GameSpec& game);

}  // namespace Tovani
